#include "game/app/Installer.h"
#include "game/menu/options/LiveOptionsModel.h"
#include "game/menu/options/TimingCalibrationModel.h"

namespace game {

static const Installer optionsInstaller([](Container& services) {
    services.Bind<LiveOptionsModel>();
    services.Bind<TimingCalibrationModel>();
});

}  // namespace game
