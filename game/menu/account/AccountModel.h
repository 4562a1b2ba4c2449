// Base of what joins a player's account and one of the maker's platform. It begins with a sign-in on the platform's own
// page.
#pragma once

#include <optional>

#include "game/menu/account/PlatformAuthorizationHelper.h"
#include "game/server/SessionService.h"

namespace game {

struct AuthorizationStartResult {
    bool Succeeded = false;
    std::string SessionId;
    std::string AuthorizeEndpoint;  // the page to sign in on
};

// What the sign-in page handed over, with the session that it belongs to.
struct AuthorizationParam {
    std::string sessionId, code, state;
    FIELDS(AuthorizationParam, (), sessionId, code, state)
};

// Errors here are the screen's business: the common dialogs and ways back don't apply, but for one who is suspended.
class AccountModel : public Tracked {
  public:
    Task<AuthorizationStartResult> AuthorizeAsync();
    // With the platform's page in front. None: the player has been told why, by this dialog if he has gone back.
    Task<std::optional<AuthorizationParam>> SignInAsync(PlatformAuthorizationHelper& page, std::string cancelledDialog);

  protected:
    static constexpr const char* connectionDialog = "D21_01_01";

    // For what changes the server: as long as no answer comes, the same message is sent again. Otherwise there would be
    // moments in which no device has the player. One who is suspended reads why, and a fresh title is on its way:
    // `_api->CommonErrorHandled`.
    Task<bool> SendUntilAnswered(std::shared_ptr<GameServerRequest> request);

    Inject<ApiCallExecutor> _api;
    Inject<ScreenServices> _screens;
};

}  // namespace game
