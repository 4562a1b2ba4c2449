#include "game/characters/Wardrobe.h"

#include "engine/core/Assets.h"
#include "engine/data/Json.h"

namespace game {

Outfit Wardrobe::OfCard(const std::string& cardId) {
    // Written by the script that makes the models.
    constexpr const char* file = "models/cards.json";
    static const auto outfits = ReadJson<std::map<std::string, Outfit>>(ReadAsset(file).value_or("{}"), file);
    const auto found = outfits.find(cardId);
    return found == outfits.end() ? Outfit() : found->second;
}

}  // namespace game
