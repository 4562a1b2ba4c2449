#include "game/menu/exchange/TradeView.h"

namespace game {

Task<> TradeView::Start() {
    _count->Changed.Subscribe(this, [this](int count) { ShowCount(count); });
    return SceneView::Start();
}

Task<> TradeView::PlatformOnFocus(bool) {
    TradeModel& trade = Trade();
    trade.Load();
    const GainedObject reward = trade.GetReward();
    _icon->Show(reward.type, reward.id);
    const int most = trade.GetMost();
    _buttonOK->GetObject().SetActive(trade.CanPay());
    _buttonOK->SetInteractable(most > 0);
    _count->Show(1, 1, most);
    ShowCount(1);
    return {};
}

void TradeView::ShowCount(int count) {
    _question->SetText(Trade().GetQuestion(count));
    const int possible = std::min(count, Trade().GetMost());
    _note->SetText(Trade().GetNote(possible));
    _note->SetColor(Theme::Get().FindColor(possible > 0 ? "ink-soft" : "coral-pale"));
    _balances.SetCellData(Trade().GetBalances(count), false);
}

}  // namespace game
