#include "game/menu/gacha/DrawCostCell.h"

#include "game/master/MasterUtility.h"

namespace game {

void DrawCostCell::UpdateCellView() {
    constexpr uint32_t highestCount = 999999;
    const DrawCost& cost = Data();
    _icon->Show(cost.kind, cost.id);
    _name->SetText(cost.name);
    const std::string before = _model->FormatCount(cost.before, highestCount);
    _before->SetText(cost.isShort ? _model->GetText("UI_COLOR_NEGATIVE", TextArguments{before}) : before);
    _after->SetText(_model->FormatCount(cost.after, highestCount));
    _change->SetActive(cost.before != cost.after);
}

}  // namespace game
