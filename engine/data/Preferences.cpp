#include "engine/data/Preferences.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace engine {

Preferences::Preferences(std::filesystem::path file) : _file(std::move(file)) {
    if (!std::filesystem::exists(_file)) return;
    try {
        auto text = ReadFile(_file);
        _values = ReadJson<Json>(text.value_or(""));
        if (!_values.IsObject()) throw JsonError("no object");
    } catch (const JsonError&) {
        // The message could quote the file, which holds the login.
        std::filesystem::path aside = _file;
        aside += ".damaged";
        std::error_code ignored;
        std::filesystem::rename(_file, aside, ignored);
        LogError(_file.string(), ": can't be read; set aside as ", aside.filename().string(), ", the defaults count");
        _values = Json::Object();
    }
}

bool Preferences::Has(std::string_view key) const {
    for (auto& [name, value] : _values.Members())
        if (name == key) return true;
    return false;
}

bool Preferences::Save() { return WriteFile(_file, WriteJsonIndented(_values), FileAccess::Owner); }

void Preferences::DeleteAll() {
    _values = Json::Object();
    Save();
}

}  // namespace engine
