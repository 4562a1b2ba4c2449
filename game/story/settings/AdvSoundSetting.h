// Music, noises and atmospheres by the label under which scenarios call them.
#pragma once

#include "game/story/settings/AdvSettingDictionary.h"

namespace game {

enum class AdvSoundType { Bgm, Se, Ambience, Voice };
ENUM_NAMES(AdvSoundType, Bgm, Se, Ambience, Voice)

struct AdvSoundSettingData : AdvSettingDataBase, ISoundSettingData {
    AdvSoundSettingData(std::string key, const StringGridRow& row);
    float IntroTime() const override { return _introTime; }
    float Volume() const override { return _volume; }

    AdvSoundType Type;
    std::string FileName;
    std::string Title;  // in the sound room; empty: not listed there
    std::string FilePath;
    IAssetFile* File = nullptr;

  private:
    float _introTime, _volume;
};

class AdvSoundSetting : public AdvSettingDictionary<AdvSoundSettingData> {
  public:
    void BootInit(AdvSettingDataManager& settings) override;

    // A label that no row has is taken for a path.
    std::string LabelToFilePath(std::string_view label) const;
    std::vector<const AdvSoundSettingData*> GetSoundRoomList() const;
};

}  // namespace game
