#include "game/menu/parts/PageTurner.h"

#include "game/master/MasterUtility.h"

namespace game {

void PageTurner::Show(int page, int last) {
    _page = page;
    GetObject().SetActive(true);
    _text->SetText(_texts->GetText("UI_TEXT_FRACTION", TextArguments{page, last}));
    _previous->SetInteractable(page > 1);
    _next->SetInteractable(page < last);
}

}  // namespace game
