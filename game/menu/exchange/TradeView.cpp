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
    const int most = trade.GetMost(), least = std::min(1, most);
    _note->SetText(most > 0 ? trade.GetNote() : "");
    _buttonOK->SetInteractable(most > 0);
    _count->Show(least, least, most);
    ShowCount(least);
    return {};
}

void TradeView::ShowCount(int count) {
    _question->SetText(count > 0 ? Trade().GetQuestion(count) : Trade().GetNote());
    _balances.SetCellData(Trade().GetBalances(count), false);
}

}  // namespace game
