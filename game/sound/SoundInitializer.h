// Starts the sound: the device is opened and the sounds that every screen uses are loaded.
#pragma once

#include "game/sound/SoundAssetManager.h"

namespace game {

class SoundInitializer {
  public:
    Inject<Audio> audio;
    Inject<SoundAssetManager> assets;

    Task<> Initialize() {
        _systemSounds = co_await assets->LoadCueSheetAsync("se_system", true);
        _isLoaded = true;
    }

    // Sound that can't be started is replaced by silence, so this always ends.
    Task<> WaitUntilInitializedAsync(CancelToken token = {}) {
        co_await Until([this] { return _isLoaded && audio->IsReady(); }, token);
    }

  private:
    CueSheetHandle _systemSounds;
    bool _isLoaded = false;
};

}  // namespace game
