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
    _buttonOK->SetInteractable(most > 0);
    _count->Show(least, least, most);
    ShowCount(least);
    return {};
}

void TradeView::ShowCount(int count) {
    const std::string note = Trade().GetNote(count);
    _question->SetText(count > 0 ? Trade().GetQuestion(count) : note);
    _note->SetText(count > 0 ? note : "");
    _balances.SetCellData(Trade().GetBalances(count), false);
}

}  // namespace game
