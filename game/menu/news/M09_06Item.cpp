#include "game/menu/news/M09_06Item.h"

namespace game {

void M09_06Item::UpdateCellView() {
    _image->Show(Data()->imageUrl);
    _title->SetText(Data()->title);
}

}  // namespace game
