#include "game/menu/parts/TitleIcon.h"

namespace game {

void TitleIcon::Show(const std::string& titleId) {
    const auto title = _master->titles.GetById(titleId);
    _id = title ? titleId : "";
    _picture->SetAddress(title ? title->icon_id : "");
    _empty->SetActive(!title);
    if (_name) _name->SetText(title ? _texts->GetText(title->name) : "");
}

}  // namespace game
