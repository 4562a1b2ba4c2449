// Small values that outlast the program: settings, remembered choices, the player's login.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/data/Json.h"

namespace engine {

// Kept in one file that only its owner may read. Changes last once Save has been called. A file that
// can't be understood is set aside and the defaults count.
class Preferences {
  public:
    explicit Preferences(std::filesystem::path file);

    bool Has(std::string_view key) const;
    // The stored value, or the other one when there is none of this kind.
    template <class T>
    T Get(std::string_view key, T otherwise) const;
    std::string Get(std::string_view key, const char* otherwise) const { return Get(key, std::string(otherwise)); }
    void Set(std::string_view key, Json value) { _values[key] = std::move(value); }

    bool Save();
    void DeleteAll();  // at once and for good

  private:
    std::filesystem::path _file;
    Json _values = Json::Object();
};

template <class T>
T Preferences::Get(std::string_view key, T otherwise) const {
    const Json& value = _values[key];
    if constexpr (std::is_same_v<T, bool>) return value.Bool(otherwise);
    else if constexpr (std::is_integral_v<T>) return T(value.Int(otherwise));
    else if constexpr (std::is_floating_point_v<T>) return T(value.Number(otherwise));
    else return value.IsText() ? value.Text() : otherwise;
}

}  // namespace engine
