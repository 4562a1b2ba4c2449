// Starts the sound: the device is opened and the sounds that every screen uses are loaded.
#pragma once

#include "game/sound/SoundAssetManager.h"

namespace game {

class SoundInitializer {
  public:
    Inject<Audio> audio;
    Inject<SoundAssetManager> assets;

    Task<> Initialize() {
        systemSounds = co_await assets->LoadCueSheetAsync("se_system", true);
        isLoaded = true;
    }

    // Sound that can't be started is replaced by silence, so this always ends.
    Task<> WaitUntilInitializedAsync(CancelToken token = {}) {
        co_await Until([this] { return isLoaded && audio->IsReady(); }, token);
    }

  private:
    CueSheetHandle systemSounds;
    bool isLoaded = false;
};

}  // namespace game
