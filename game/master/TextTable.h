// The game's own texts by key, shipped with it. The server's texts of the same keys win over them.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "game/Game.h"

namespace game {

class TextTable {
  public:
    void Load();  // from assets/data/TextTable.json: {"UI_TEXT_OK": "OK", ...}
    void Clear() { _texts.clear(); }
    const std::string* Find(const std::string& key) const {
        const auto found = _texts.find(key);
        return found == _texts.end() ? nullptr : &found->second;
    }

  private:
    std::unordered_map<std::string, std::string> _texts;
};

}  // namespace game
