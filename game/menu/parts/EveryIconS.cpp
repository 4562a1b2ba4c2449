#include "game/menu/parts/EveryIconS.h"

#include "game/master/ConstantList.h"

namespace game {

void EveryIconS::Show(const std::string& kind, const std::string& id) {
    _cardIcon->Show(kind == ConstantList::OBJECT_CARD ? id : "", 0);
    const bool isCard = !_cardIcon->Id().empty();
    _itemIcon->GetObject().SetActive(!isCard);
    if (!isCard) _itemIcon->Show(kind, id);
}

}  // namespace game
