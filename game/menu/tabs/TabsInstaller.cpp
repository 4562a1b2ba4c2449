#include "game/app/Installer.h"
#include "game/menu/tabs/TabModels.h"

namespace game {

static const Installer tabsInstaller([](Container& services) { services.Bind<MissionTabsModel>(); });

}  // namespace game
