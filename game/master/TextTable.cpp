#include "game/master/TextTable.h"

#include "engine/core/Assets.h"
#include "engine/data/Json.h"

namespace game {

void TextTable::Load() {
    const std::string file = "data/TextTable.json";
    const auto text = ReadAsset(file);
    if (!text) throw std::runtime_error(file + " is missing");
    _texts = ReadJson<std::unordered_map<std::string, std::string>>(*text, file);
}

}  // namespace game
