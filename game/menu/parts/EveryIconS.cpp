#include "game/menu/parts/EveryIconS.h"

#include "engine/ui/Ui.h"
#include "game/master/ConstantList.h"

namespace game {

// Everything else opens a popup, which has a sound of its own.
void EveryIconS::OpenDetails() {
    const bool isCard = !_cardIcon->Id().empty();
    if (isCard) Ui::Current().PlaySound(_cardSound.cue);
    _more->Open(isCard ? "card" : _itemIcon->Kind(), isCard ? _cardIcon->Id() : _itemIcon->Id());
}

void EveryIconS::Show(const std::string& kind, const std::string& id) {
    _cardIcon->Show(kind == ConstantList::OBJECT_CARD ? id : "", 0);
    const bool isCard = !_cardIcon->Id().empty();
    _itemIcon->GetObject().SetActive(!isCard);
    if (!isCard) _itemIcon->Show(kind, id);
}

}  // namespace game
