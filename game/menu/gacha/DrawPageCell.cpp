#include "game/menu/gacha/DrawPageCell.h"

namespace game {

void DrawPageCell::UpdateCellView() {
    _name->SetText(Data().name);
    _introduction->SetText(Data().introduction);
    _textEndAt->SetText(Data().until);
    _endAt->SetActive(!Data().until.empty());
}

}  // namespace game
