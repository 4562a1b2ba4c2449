#include "game/app/GraphicsOption.h"

#include "engine/render/Draw.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

using Keys = PlayerPrefsKeys;

const GraphicsQualityPreset& GraphicsQualitySettings::Preset(GraphicsQuality quality) {
    static constexpr GraphicsQualityPreset low{0.5f, false}, high{1, true};
    return quality == GraphicsQuality::High ? high : low;
}

void GraphicsQualitySettings::Apply(GraphicsQuality quality) {
    const GraphicsQualityPreset& preset = Preset(quality);
    SetRenderScale(preset.resolutionScale);
    Keys::SetBool(Keys::OPTION_SYSTEM_POSTPROCESS, preset.postProcess);
}

bool GraphicsOption::IsHighQuality() const { return Keys::GetBool(Keys::OPTION_SYSTEM_GRAPHIC); }

void GraphicsOption::SetHighQuality(bool high) {
    Keys::SetBool(Keys::OPTION_SYSTEM_GRAPHIC, high, true);
    ApplyGraphicsSetting();
}

void GraphicsOption::ApplyGraphicsSetting() {
    GraphicsQualitySettings::Apply(IsHighQuality() ? GraphicsQuality::High : GraphicsQuality::Low);
}

void GraphicsOption::ApplyLowQuality() {
    Keys::SetBool(Keys::OPTION_SYSTEM_POSTPROCESS, GraphicsQualitySettings::Preset(GraphicsQuality::Low).postProcess);
}

void GraphicsOption::ResetSystemDefaults() {
    _sounds->SetCategoryVolume(SoundCategory::SYSTEM_SE, 1);
    _sounds->SetCategoryVolume(SoundCategory::SYSTEM_VOICE, 1);
    SetHighQuality(true);
}

void GraphicsOption::ResetLiveDefaults() {
    _sounds->SetCategoryVolume(SoundCategory::LIVE_SE, 1);
    _sounds->SetCategoryVolume(SoundCategory::LIVE_VOICE, 1);
    Keys::SetBool(Keys::INGAME_VIBRATION, true);
    Keys::SetBool(Keys::INGAME_CUT_IN, true);
    Keys::Save();
}

}  // namespace game
