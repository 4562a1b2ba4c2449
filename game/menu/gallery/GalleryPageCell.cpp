#include "game/menu/gallery/GalleryPageCell.h"

namespace game {

void GalleryPageCell::UpdateCellView() {
    _picture->SetAddress(Data().picture);
    _text->SetText(Data().text);
}

}  // namespace game
