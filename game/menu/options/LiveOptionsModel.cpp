#include "game/menu/options/LiveOptionsModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveOptionsModel>(); });

void LiveOptionsModel::ResetToDefaults() {
    GetParameter().ResetSettings();
    _graphics->ResetLiveDefaults();
}

Task<> LiveOptionsModel::OpenCalibrationAsync(SceneId returnScene) {
    MarkCalibrationFromOptions();
    _calibration->ReturnScene = returnScene;
    co_await StartOverAtAsync("M20_04", false);
}

}  // namespace game
