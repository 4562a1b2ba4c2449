#include "game/menu/parts/TitleIcon.h"

namespace game {

void TitleIcon::Show(const std::string& titleId, bool showsEmpty) {
    const auto title = _master->titles.GetById(titleId);
    _id = title ? titleId : "";
    _picture->SetAddress(title ? title->icon_id : "");
    _empty->SetActive(!title && showsEmpty);
    if (_name) _name->SetText(title ? _texts->GetText(title->name) : "");
    GetObject().SetActive(title || showsEmpty);
}

}  // namespace game
