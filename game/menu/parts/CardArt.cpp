#include "game/menu/parts/CardArt.h"

namespace game {

void CardArt::Show(std::string_view cardId) {
    const auto card = _tables->AssetCard.Get(cardId);
    Get<Picture>()->SetAddress(card ? card->icon_l : "");
}

}  // namespace game
