#include "game/menu/options/SystemOptionsModel.h"

#include "game/Installer.h"
#include "game/menu/options/HomeCardSelectModel.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<SystemOptionsModel>(); });

void SystemOptionsModel::OpenHomeCard(int place) {
    _shared->Of<HomeCardSlot>().index = place;
    NavigateAsync("M20_06");
}

}  // namespace game
