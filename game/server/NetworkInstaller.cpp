#include "game/server/NetworkInstaller.h"

#include "game/server/AssetDownloadService.h"
#include "game/server/SessionService.h"

namespace game {

void InstallNetwork(Container& services) {
    services.Bind<Http>();
    services.Bind<Content>();
    services.Bind<GameServer>();
    services.Bind<GameServiceLocator>();
    services.Bind<ApiCallExecutor>();
    services.Bind<AddressableSupport>();
    services.Bind<AssetDownloadService>();
    services.Bind<SessionService>();
}

}  // namespace game
