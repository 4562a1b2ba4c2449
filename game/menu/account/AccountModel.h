// A player's account and the account of the maker's platform: linking the one to the other, and bringing a linked
// player onto this device. Both begin with a sign-in on the platform's own page.
#pragma once

#include "game/server/ApiCallExecutor.h"

namespace game {

struct AuthorizationStartResult {
    bool Succeeded = false;
    std::string SessionId;
    std::string AuthorizeEndpoint;  // the page to sign in on
};

// Errors here are the screen's business: the common dialogs and ways back don't apply.
class AccountModel : public Tracked {
  public:
    Task<AuthorizationStartResult> AuthorizeAsync();
    void OpenLink(std::string linkKey) { _screens->OpenLinkInBrowser(std::move(linkKey)); }

  protected:
    Task<bool> Send(std::shared_ptr<GameServerRequest> request);

    Inject<GameServer> _server;
    Inject<ScreenServices> _screens;
};

// What the sign-in page handed over, with the session that it belongs to.
struct AuthorizationParam {
    std::string sessionId, code, state;
    FIELDS(AuthorizationParam, (), sessionId, code, state)
};

struct LinkResult {
    bool Succeeded = false;
    std::string Email;  // of the platform account
};

class AccountLinkModel : public AccountModel {
  public:
    Task<LinkResult> LinkAsync(AuthorizationParam authorization);
};

}  // namespace game
