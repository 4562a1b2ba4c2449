#include "engine/data/Preferences.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

fs::path With(fs::path file, const std::string& ending) { return file += ending; }

// A place that can't even be looked at may hold something.
bool IsThere(const fs::path& file) {
    std::error_code error;
    return fs::exists(file, error) || error;
}

std::optional<Json> Read(const fs::path& file) {
    if (!IsThere(file)) return {};
    try {
        if (const auto text = ReadFile(file))
            if (Json values = ReadJson<Json>(*text); values.IsObject()) return values;
    } catch (const JsonError&) {  // its message could quote the file, which holds the login
    }
    LogError(file.string(), ": can't be read");
    return {};
}

}  // namespace

Preferences::Preferences(fs::path file) : _file(std::move(file)), _copy(With(_file, ".copy")) {
    std::optional<Json> values = Read(_file);
    if (!values) values = Read(_copy);
    if (values) _values = std::move(*values);
    else _areLost = IsThere(_file) || IsThere(_copy);
}

void Preferences::SetAside() {
    for (const fs::path& file : {_file, _copy}) engine::SetAside(file);
    _areLost = false;
    _values = Json::Object();
}

bool Preferences::Has(std::string_view key) const {
    for (auto& [name, value] : _values.Members())
        if (name == key) return true;
    return false;
}

bool Preferences::Save() {
    if (_areLost) return false;
    const std::string text = WriteJsonIndented(_values);
    return KeepFile(_file, text, FileAccess::Owner) && KeepFile(_copy, text, FileAccess::Owner);
}

void Preferences::DeleteAll(std::string_view beginning) {
    _areLost = false;
    Json::Object others;
    for (const auto& [name, value] : _values.Members())
        if (!name.starts_with(beginning)) others.emplace_back(name, value);
    _values = std::move(others);
    Save();
}

}  // namespace engine
