#include "game/menu/gacha/OddsCell.h"

namespace game {

// Each template has only the parts that it needs.
void OddsCell::UpdateCellView() {
    if (_name) _name->SetText(Data().name);
    if (_artist) _artist->SetText(Data().artist);
    if (_rate) _rate->SetText(Data().rate);
    if (_card) _card->Show(Data().cardId, 0);
    for (size_t i = 0; i < _rarities.size(); ++i) _rarities[i]->SetActive(int(i) == Data().rarity);
}

}  // namespace game
