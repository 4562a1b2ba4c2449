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

bool Wardrobe::HoldsThings(const std::string& model) {
    static const auto made = ReadJson<std::map<std::string, std::string>>(ReadAsset("models/made.json").value_or("{}"));
    return made.contains(model + "_held");
}

}  // namespace game
