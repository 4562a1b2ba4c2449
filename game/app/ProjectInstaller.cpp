// The services that live as long as the process.

#include "engine/device/Adverts.h"
#include "engine/device/Analytics.h"
#include "engine/device/Permissions.h"
#include "engine/device/PushMessages.h"
#include "engine/device/StoreReview.h"
#include "game/Installer.h"
#include "game/app/AppScreenServices.h"
#include "game/app/BootController.h"
#include "game/app/DialogSystem.h"
#include "game/app/GraphicsOption.h"
#include "game/app/RebootService.h"
#include "game/app/ScreenContext.h"
#include "game/device/RemoteNotifiocation.h"
#include "game/master/ColorTable.h"
#include "game/master/MasterUtility.h"
#include "game/player/PlayerServices.h"
#include "game/server/NetworkInstaller.h"
#include "game/sound/SoundController.h"
#include "game/sound/SoundInitializer.h"
#include "game/sound/VibrationService.h"

namespace game {

static const Installer projectInstaller([](Container& services) {
    services.Bind<Adverts>();
    services.Bind<Analytics>();
    services.Bind<Permissions>();
    services.Bind<PushMessages>();
    services.Bind<StoreReview>();

    services.Bind<TextTable>();
    services.Bind<ClientMaster>();
    services.Bind<MasterSubSystem>();
    services.Bind<MasterUtility>();
    services.Bind<ColorTable>();
    services.Bind<SceneGroupAsset>();

    services.Bind<DialogSystem>();
    services.Bind<EscapeKeySystem>();
    services.Bind<ScreenContext>();
    services.Bind<SharedValues>();
    services.Bind<ScreenPresenter>();
    services.Bind<AppScreenServices, ScreenServices>();
    services.Bind<ExternalLinkHelper>();

    InstallNetwork(services);
    BindPlayerServices(services);
    services.Bind<AnalyticsEventSender>();
    services.Bind<RemoteNotifiocation>();

    services.Bind<SoundAssetManager>();
    services.Bind<SoundController>();
    services.Bind<SoundInitializer>();
    services.Bind<VibrationService>();

    services.Bind<BootController>();
    services.Bind<RebootService>();
    services.Bind<GraphicsOption>();
});

}  // namespace game
