#include "game/app/Installer.h"
#include "game/menu/account/AccountTransferModel.h"
#include "game/menu/account/TermsOfServiceModel.h"

namespace game {

static const Installer accountInstaller([](Container& services) {
    services.Bind<AccountLinkModel>();
    services.Bind<AccountTransferModel>();
    services.Bind<TermsOfServiceModel>();
});

}  // namespace game
