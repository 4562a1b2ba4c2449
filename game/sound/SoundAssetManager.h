// Loads cue sheets and keeps the players' volumes.
#pragma once

#include "engine/audio/Audio.h"
#include "engine/core/Container.h"
#include "game/sound/CueSheetHandle.h"
#include "game/sound/SoundCategory.h"

namespace game {

class SoundAssetManager {
  public:
    SoundAssetManager() { instance = this; }
    ~SoundAssetManager();
    // For code without injection, such as the story's sounds.
    static SoundAssetManager& Instance() { return *instance; }

    // With the flag, the sheet "dummy" takes the place of one that can't be loaded, so that whoever
    // needs a sheet can go on.
    Task<CueSheetHandle> LoadCueSheetAsync(std::string name, bool useDummyOnFail = false);
    // nullptr when the sheet has no such cue.
    static std::shared_ptr<const Cue> FindCueInfo(const std::shared_ptr<const CueSheet>& sheet, std::string_view cue) {
        return FindCue(sheet, cue);
    }

    // Music has no setting: its categories stay at 1.
    float GetCategoryVolume(SoundCategory category) const;           // as saved
    void SetCategoryVolume(SoundCategory category, float volume);    // heard and saved at once
    void ApplyCategoryVolume(SoundCategory category, float volume);  // heard, not saved

    Inject<Audio> audio;

  private:
    static inline SoundAssetManager* instance = nullptr;
};

}  // namespace game
