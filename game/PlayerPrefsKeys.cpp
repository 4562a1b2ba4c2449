#include "game/PlayerPrefsKeys.h"

#include "engine/data/Files.h"
#include "engine/data/Preferences.h"

namespace game {

namespace {

std::optional<Preferences> store;

Preferences& Store() {
    if (!store) PlayerPrefsKeys::Open();
    return *store;
}

std::string Stored(PlayerPrefsKeys::Key key) { return PlayerPrefsKeys::prefix().append(key); }

void Set(PlayerPrefsKeys::Key key, Json value, bool save) {
    Store().Set(Stored(key), std::move(value));
    if (save) Store().Save();
}

}  // namespace

void PlayerPrefsKeys::Open() { store.emplace(DataFolder() / "preferences.json"); }

void PlayerPrefsKeys::SetBool(Key key, bool value, bool save) { Set(key, value, save); }
void PlayerPrefsKeys::SetInt(Key key, int value, bool save) { Set(key, value, save); }
void PlayerPrefsKeys::SetFloat(Key key, float value, bool save) { Set(key, value, save); }
void PlayerPrefsKeys::SetString(Key key, std::string value, bool save) { Set(key, std::move(value), save); }

void PlayerPrefsKeys::SetStringList(Key key, const std::vector<std::string>& value, bool save) {
    std::string joined;
    for (auto& item : value) joined += (&item == &value.front() ? "" : ",") + item;
    Set(key, joined, save);
}

bool PlayerPrefsKeys::GetBool(Key key, bool defaultValue) { return Store().Get(Stored(key), defaultValue); }
int PlayerPrefsKeys::GetInt(Key key, int defaultValue) { return Store().Get(Stored(key), defaultValue); }
float PlayerPrefsKeys::GetFloat(Key key, float defaultValue) { return Store().Get(Stored(key), defaultValue); }
std::string PlayerPrefsKeys::GetString(Key key, std::string defaultValue) {
    return Store().Get(Stored(key), std::move(defaultValue));
}

std::vector<std::string> PlayerPrefsKeys::GetStringList(Key key) {
    std::string joined = GetString(key);
    std::vector<std::string> list;
    if (joined.empty()) return list;
    for (size_t start = 0, end = 0; end != joined.npos; start = end + 1) {
        end = joined.find(',', start);
        list.push_back(joined.substr(start, end - start));
    }
    return list;
}

bool PlayerPrefsKeys::HasKey(Key key) { return Store().Has(Stored(key)); }
bool PlayerPrefsKeys::Save() { return Store().Save(); }
void PlayerPrefsKeys::DeleteAll() { Store().DeleteAll(prefix()); }
bool PlayerPrefsKeys::AreLost() { return Store().AreLost(); }
void PlayerPrefsKeys::SetAside() { Store().SetAside(); }

}  // namespace game
