#include "game/menu/parts/TitleIcon.h"

namespace game {

void TitleIcon::Show(const std::string& titleId, bool showsEmpty) {
    _id = titleId;
    const auto title = _master->titles.GetById(titleId);
    _picture->SetAddress(title ? title->icon_id : "");
    _empty->SetActive(!title && showsEmpty);
}

}  // namespace game
