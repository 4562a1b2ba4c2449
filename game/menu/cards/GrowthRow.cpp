#include "game/menu/cards/GrowthRow.h"

namespace game {

void GrowthRow::Show(const Growth& growth) {
    _value->SetText(std::to_string(growth.value));
    _most->SetText("/ " + std::to_string(growth.most));
    _atMost->SetActive(growth.IsAtMost());
    _note->SetText(growth.missing <= 0 ? ""
                                       : _texts->GetText("UI_TEXT_EXP_UNTIL_LEVELUP",
                                                         TextArguments{*Format("{0:#,0}", growth.missing)}));
    _gauge->SetValue(growth.IsAtMost() ? 1 : growth.share);
}

}  // namespace game
