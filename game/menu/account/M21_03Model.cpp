#include "game/menu/account/M21_03Model.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<M21_03Model>(); });

}  // namespace game
