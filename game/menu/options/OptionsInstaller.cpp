#include "game/app/Installer.h"
#include "game/menu/options/LiveOptionsModel.h"
#include "game/menu/options/M17_08Model.h"
#include "game/menu/options/TimingCalibrationModel.h"

namespace game {

static const Installer optionsInstaller([](Container& services) {
    services.Bind<LiveOptionsModel>();
    services.Bind<M17_08Model>();
    services.Bind<TimingCalibrationModel>();
});

}  // namespace game
