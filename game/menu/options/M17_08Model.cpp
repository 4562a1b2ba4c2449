#include "game/menu/options/M17_08Model.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<M17_08Model>(); });

}  // namespace game
