// Small values that outlast the program: settings, remembered choices, the player's login.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/data/Json.h"

namespace engine {

// Changes last once Save has been called. They are kept twice, in files that only their owner may read: when one is
// damaged the other counts.
class Preferences {
  public:
    explicit Preferences(std::filesystem::path file);

    // Something was saved, but neither file can be read. The defaults count, and nothing is written over the files
    // until SetAside has been called.
    bool AreLost() const { return _areLost; }
    // Begins anew. What was there stays beside the new files, under other names.
    void SetAside();

    bool Has(std::string_view key) const;
    // The stored value, or the other one when there is none of this kind.
    template <class T>
    T Get(std::string_view key, T otherwise) const;
    std::string Get(std::string_view key, const char* otherwise) const { return Get(key, std::string(otherwise)); }
    void Set(std::string_view key, Json value) { _values[key] = std::move(value); }

    bool Save();
    void DeleteAll(std::string_view beginning = "");  // of the keys that begin so; at once and for good

  private:
    std::filesystem::path _file, _copy;
    bool _areLost = false;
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
