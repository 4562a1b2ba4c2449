#include "game/menu/artists/ReceivedOrderCell.h"

#include "engine/data/Format.h"

namespace game {

void ReceivedOrderCell::UpdateCellView() {
    _summary->SetText(Data().summary);
    _exp->SetText(*Format("+{0:#,0}", Data().exp));
}

}  // namespace game
