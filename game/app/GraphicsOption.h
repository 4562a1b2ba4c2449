// The choice between fine and fast pictures, and the defaults of all options.
#pragma once

#include "engine/core/Container.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

enum class GraphicsQuality { Low, High };

struct GraphicsQualityPreset {
    float resolutionScale;  // of the window's own size
    bool postProcess;       // the lamps of stories glow
};

struct GraphicsQualitySettings {
    static const GraphicsQualityPreset& Preset(GraphicsQuality quality);
    static void Apply(GraphicsQuality quality);
};

class GraphicsOption {
  public:
    bool IsHighQuality() const;
    void SetHighQuality(bool high);  // stored and applied
    void ApplyGraphicsSetting();     // what is stored
    // For a while, behind a dialog: its texts stay sharp, so the picture keeps its size.
    void ApplyLowQuality();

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
