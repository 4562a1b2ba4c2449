#include "game/menu/parts/BalanceCell.h"

#include "game/master/MasterUtility.h"

namespace game {

void BalanceCell::UpdateCellView() {
    constexpr uint32_t highestCount = 999999;
    const Balance& balance = Data();
    _icon->Show(balance.kind, balance.id);
    _name->SetText(balance.name);
    const std::string before = _model->FormatCount(balance.before, highestCount);
    _before->SetText(balance.isShort ? _model->GetText("UI_COLOR_NEGATIVE", TextArguments{before}) : before);
    _after->SetText(_model->FormatCount(balance.after, highestCount));
    _change->SetActive(balance.before != balance.after);
}

}  // namespace game
