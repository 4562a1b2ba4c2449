// The choice between fine and fast pictures, and the defaults of all options.
#pragma once

#include "engine/core/Container.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

enum class GraphicsQuality { Low, High };

struct GraphicsQualityPreset {
    float resolutionScale;  // of the window's own size
    int qualityLevel;
    bool postProcess;  // stories use it
};

struct GraphicsQualitySettings {
    static const GraphicsQualityPreset& Preset(GraphicsQuality quality);
    static void Apply(GraphicsQuality quality);
};

class GraphicsOption {
  public:
    bool IsHighQuality() const;
    void SetHighQuality(bool high);                                                   // stored and applied
    void ApplyGraphicsSetting();                                                      // what is stored
    void ApplyLowQuality() { GraphicsQualitySettings::Apply(GraphicsQuality::Low); }  // for a while

    void ResetSystemDefaults();
    void ResetLiveDefaults();
    void ResetToDefaults() {
        ResetSystemDefaults();
        ResetLiveDefaults();
    }

  private:
    Inject<SoundAssetManager> _sounds;
};

}  // namespace game
