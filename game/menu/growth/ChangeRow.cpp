#include "game/menu/growth/ChangeRow.h"

namespace game {

void ChangeRow::Show(int before, int after, int most) {
    const std::string number = *Format("{0:#,0}", after);
    _before->SetText(*Format("{0:#,0}", before));
    _after->SetText(after > before ? _texts->GetText("UI_COLOR_POSITIVE", TextArguments{number}) : number);
    _most->GetObject().SetActive(most > 0);
    _most->SetText("/ " + std::to_string(most));
}

}  // namespace game
