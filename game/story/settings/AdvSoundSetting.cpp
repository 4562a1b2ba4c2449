#include "game/story/settings/AdvSoundSetting.h"

#include "game/story/settings/AdvSettingDataManager.h"

namespace game {

AdvSoundSettingData::AdvSoundSettingData(std::string key, const StringGridRow& row)
    : AdvSettingDataBase(std::move(key), &row),
      Type(row.ParseCell<AdvSoundType>(AdvColumnName::Type)),
      FileName(row.ParseCell<std::string>(AdvColumnName::FileName)),
      Title(row.Cell(AdvColumnName::Title)),
      _introTime(row.ParseCellOptional(AdvColumnName::IntroTime, 0.f)),
      _volume(row.ParseCellOptional(AdvColumnName::Volume, 1.f)) {}

void AdvSoundSetting::BootInit(AdvSettingDataManager& settings) {
    const AdvBootSetting& boot = settings.BootSetting();
    for (auto& [label, sound] : _list) {
        const auto& folder = sound.Type == AdvSoundType::Se         ? boot.seDirInfo
                             : sound.Type == AdvSoundType::Ambience ? boot.ambienceDirInfo
                                                                    : boot.bgmDirInfo;
        sound.FilePath = folder.FileNameToPath(sound.FileName);
        sound.File = settings.GetFile(sound.FilePath, &sound);
    }
}

std::string AdvSoundSetting::LabelToFilePath(std::string_view label) const {
    const AdvSoundSettingData* sound = FindData(label);
    return sound ? sound->FilePath : std::string(label);
}

std::vector<const AdvSoundSettingData*> AdvSoundSetting::GetSoundRoomList() const {
    std::vector<const AdvSoundSettingData*> sounds;
    for (const auto& [label, sound] : _list)
        if (!sound.Title.empty()) sounds.push_back(&sound);
    return sounds;
}

}  // namespace game
