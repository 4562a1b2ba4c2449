#include "game/menu/tabs/MissionTabsModel.h"

#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<MissionTabsModel>(); });

}  // namespace game
