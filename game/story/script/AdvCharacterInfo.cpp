#include "game/story/script/AdvCharacterInfo.h"

#include "engine/core/Log.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/LanguageManager.h"
#include "game/story/text/NovelTextData.h"

namespace game {

std::string AdvCharacterInfo::LocalizedNameText() const {
    return LanguageManager::Instance().LocalizeText(NovelTextData::ToNoTagText(nameText));
}

std::optional<AdvCharacterInfo> AdvCharacterInfo::Create(const AdvCommand& command, AdvSettingDataManager& settings) {
    const StringGridRow& row = command.RowData();
    const std::string name(row.Cell(AdvColumnName::Arg1));
    if (name.empty()) return {};
    AdvCharacterInfo info{.label = name, .nameText = name};
    info.pattern = AdvParserUtil::ParseTags(row.Cell(AdvColumnName::Arg2), [&](std::string_view tag, std::string_view value) {
        if (tag == "Off") info.isHide = true;
        else if (tag == "Character") info.label = value;
        else command.LogError(Join("Unknown Tag <", tag, ">"), AdvColumnName::Arg2);
        return true;
    });
    const AdvCharacterSetting& characters = settings.Character();
    if (!characters.ContainsName(info.label)) return info;  // somebody who passes by
    const AdvCharacterSettingData* data = characters.FindCharacter(info.label, info.pattern);
    if (!data) {
        command.LogError(info.label + ", " + info.pattern + " is not contained in Character Sheet", AdvColumnName::Arg2);
        data = characters.FindCharacter(info.label, "");
    } else {
        info.graphic = &data->Graphics;
    }
    if (info.label == name) info.nameText = data->NameText;
    info.characterId = data->CharacterId;
    info.isAnonymous = data->IsAnonymous;
    return info;
}

}  // namespace game
