#include "game/menu/demo/DemoPageCell.h"

namespace game {

void DemoPageCell::UpdateCellView() {
    _picture->SetAddress(Data().picture);
    _text->SetText(Data().text);
}

}  // namespace game
