#include "game/story/settings/AdvCharacterSetting.h"

#include "game/AppLog.h"
#include "game/story/settings/AdvSettingDataManager.h"

namespace game {

const AdvIconInfo* AdvCharacterSettingData::Icon() const {
    const AdvGraphicInfoPtr main = Graphics.Main();
    return main ? &main->Icon : nullptr;
}

std::string AdvCharacterSetting::MakeKey(std::string_view name, std::string_view pattern) {
    return Join(name, ",", pattern);
}

AdvCharacterSettingData* AdvCharacterSetting::CreateData(AdvCharacterSettingData* last, const StringGridRow& row) {
    std::string name(row.Cell(AdvColumnName::CharacterName));
    if (name.empty() && !last) {
        row.LogError("Not Found Chacter Name", row.IndexOf(AdvColumnName::CharacterName));
        return nullptr;
    }
    if (name.empty()) name = last->Name;
    const std::string_view pattern = row.Cell(AdvColumnName::Pattern);
    AdvCharacterSettingData* character = AddData(MakeKey(name, pattern), row);
    if (!character) return nullptr;
    character->Name = name;
    character->Pattern = pattern;
    character->NameText = row.Cell(AdvColumnName::NameText);
    if (character->NameText.empty()) character->NameText = last && last->Name == name ? last->NameText : name;
    character->CharacterId = row.Cell(AdvColumnName::CharacterId);
    character->IsAnonymous = !row.IsEmptyCell(AdvColumnName::Anonymous);
    if (!row.IsEmptyCell(AdvColumnName::FileName)) character->Graphics.AddRow("Character", row, *character);
    _defaults.try_emplace(name, character);
    return character;
}

void AdvCharacterSetting::BootInit(AdvSettingDataManager& settings) {
    for (auto& [key, character] : _list)
        for (const auto& info : character.Graphics.Infos())
            info->BootInit(settings, settings.BootSetting().characterDirInfo);
}

const AdvCharacterSettingData* AdvCharacterSetting::FindCharacter(std::string_view name,
                                                                  std::string_view pattern) const {
    if (const AdvCharacterSettingData* exact = pattern.empty() ? nullptr : FindData(MakeKey(name, pattern)))
        return exact;
    const auto found = _defaults.find(name);
    if (found == _defaults.end()) return nullptr;
    return pattern.empty() || !found->second->Graphics.HasNoFileType() ? found->second : nullptr;
}

const AdvGraphicInfoList* AdvCharacterSetting::FindGraphicInfoList(std::string_view key) const {
    const AdvCharacterSettingData* character = FindData(key);
    if (!character) AppLog::Error("Not contains ", key, " in Character sheet");
    return character ? &character->Graphics : nullptr;
}

std::string AdvCharacterSetting::FindKnownId(std::string_view name) const {
    const auto found = _defaults.find(name);
    const bool isAnonymous =
        std::ranges::any_of(_list, [&](const auto& row) { return row.second.Name == name && row.second.IsAnonymous; });
    return found == _defaults.end() || isAnonymous ? "" : found->second->CharacterId;
}

}  // namespace game
