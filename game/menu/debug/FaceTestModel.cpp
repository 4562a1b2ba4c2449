#include "game/menu/debug/FaceTestModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<FaceTestModel>(); });

}  // namespace game
