// Links the player to an account of the platform.
#pragma once

#include "game/menu/account/AccountModel.h"

namespace game {

struct LinkResult {
    bool Succeeded = false;
    std::string Email;  // of the platform account
};

class AccountLinkModel : public AccountModel {
  public:
    Task<LinkResult> LinkAsync(AuthorizationParam authorization);
    // From the sign-in to the word that it's done, or why not.
    Task<> RunAsync(PlatformAuthorizationHelper& page);

  private:
    Inject<SessionService> _session;
};

}  // namespace game
