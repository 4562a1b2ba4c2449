#include "game/sound/VibrationService.h"

#include "engine/device/Device.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

void VibrationService::Initialize() { IsEnabled = PlayerPrefsKeys::GetBool(PlayerPrefsKeys::INGAME_VIBRATION); }

void VibrationService::Vibrate(VibrationKind kind) {
    constexpr double shortestGap = 0.13;
    constexpr int failureMs = 350;
    const double now = realSeconds();
    if (kind == VibrationKind::Tap && _last >= 0 && now - _last < shortestGap) return;
    _last = now;
    if (IsEnabled) Device::Vibrate(kind == VibrationKind::Tap ? DurationMs : failureMs);
}

}  // namespace game
