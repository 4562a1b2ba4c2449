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

std::vector<std::string> Wardrobe::ForStory(const std::string& costume) {
    static const auto made = ReadJson<std::map<std::string, std::string>>(ReadAsset("models/made.json").value_or("{}"));
    const size_t end = std::min(costume.find('_'), costume.size());
    const std::string who = costume.substr(0, end);
    auto files = Outfit::FilesOf(who, end < costume.size() ? costume.substr(end + 1) : "everyday");
    if (made.contains(who + "_held")) files.push_back("models/" + who + "_held.glb");
    return files;
}

}  // namespace game
