#include "game/menu/growth/GoldPrice.h"

namespace game {

void GoldPrice::Show(int64_t price, uint32_t owned) {
    const std::string number = *Format("{0:#,0}", price);
    const bool isShort = price > owned;
    _price->SetText(isShort ? _texts->GetText("UI_COLOR_NEGATIVE", TextArguments{number}) : number);
    _owned->SetText(_texts->GetText("UI_TEXT_M03_05_29", TextArguments{*Format("{0:#,0}", owned)}));
    _owned->GetObject().SetActive(!isShort);
    _short->SetActive(isShort);
}

}  // namespace game
