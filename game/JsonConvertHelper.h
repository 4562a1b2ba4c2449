// Records to the JSON that the server and the game's data use, and back. Members that are null in a text keep
// their defaults.
#pragma once

#include "engine/data/Json.h"
#include "game/Game.h"

namespace game {

struct JsonConvertHelper {
    template <class T>
    static std::string Serialize(const T& value, bool indented = false) {
        return indented ? WriteJsonIndented(value) : WriteJson(value);
    }
    // `name` says in errors where the text comes from.
    template <class T>
    static T Deserialize(std::string_view text, std::string_view name = "JSON") {
        return ReadJson<T>(text, name);
    }
};

}  // namespace game
