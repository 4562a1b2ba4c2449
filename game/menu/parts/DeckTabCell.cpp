#include "game/menu/parts/DeckTabCell.h"

namespace game {

void DeckTabCell::UpdateCellView() {
    for (const auto& number : _numbers) number->SetText(*Format("{0:00}", Data().deckNo));
    _on->SetActive(Data().isSelected);
    _off->SetActive(!Data().isSelected);
}

}  // namespace game
