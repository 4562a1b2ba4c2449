#include "game/menu/options/SystemOptionsModel.h"

#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<SystemOptionsModel>(); });

void SystemOptionsModel::OpenHomeCard(int place) {
    _context->CardIconSlotIndex = place;
    NavigateAsync(SceneId::M20_06);
}

}  // namespace game
