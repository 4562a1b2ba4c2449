#include "game/characters/Wardrobe.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace game {

namespace {
// Written by the script that makes the models. It may be downloaded while the game runs. Without it everybody comes all
// the same.
template <class T>
const std::map<std::string, T>& ReadTable(const char* file) {
    static std::map<std::string, T> table;
    static int generation = 0;
    if (std::exchange(generation, AssetGeneration()) == AssetGeneration()) return table;
    table.clear();
    try {
        table = ReadJson<std::map<std::string, T>>(ReadAsset(file).value_or("{}"), file);
    } catch (const JsonError& error) {
        LogError("The list of models can't be read: ", error.what());
    }
    return table;
}
}  // namespace

Outfit Wardrobe::OfCard(const std::string& cardId) {
    const auto& outfits = ReadTable<Outfit>("models/cards.json");
    const auto found = outfits.find(cardId);
    return found == outfits.end() ? Outfit() : found->second;
}

std::vector<std::string> Wardrobe::ForStory(const std::string& costume) {
    const auto& held = ReadTable<std::vector<std::string>>("models/held.json");
    const size_t end = std::min(costume.find('_'), costume.size());
    const std::string who = costume.substr(0, end);
    auto files = Outfit::FilesOf(who, end < costume.size() ? costume.substr(end + 1) : "everyday");
    if (held.contains(who)) files.push_back("models/" + who + "_held.glb");
    return files;
}

}  // namespace game
