// The road from the feature services to the game server, with one answer to each common error.
//
//   Inject<ApiCallExecutor> _api;
//   if (!co_await _api->Call(std::move(request), std::move(handleError))) co_return false;  // the player has been told
#pragma once

#include "game/master/ClientMaster.h"
#include "game/master/MasterSubSystem.h"
#include "game/server/GameServer.h"
#include "game/server/ScreenServices.h"

namespace game {

class ApiCallExecutor : public Tracked {
  public:
    // True when the caller has dealt with the error itself, often by a dialog of its own.
    using HandleError = std::function<bool(const ErrorResponse& error)>;
    // For errors after which the request can't be sent again. Without one the game returns to the title.
    using Fallback = std::function<void()>;

    Inject<GameServer> server;
    Inject<ScreenServices> screens;
    Inject<MasterSubSystem> master;
    Inject<ClientMaster> tables;

    // The answer of the common policy to the last call's error was final: callers need not say more.
    bool CommonErrorHandled = false;

    // Goes on with true when the request has succeeded, with false when its error has been dealt with. As
    // long as the player is asked to try again it does not go on.
    Task<bool> Call(std::shared_ptr<GameServerRequest> request, HandleError handleError = {}, Fallback fallback = {});
    // The same with input blocked and the loading indicator shown: the usual frame of a feature's request.
    Task<bool> CallBlocked(std::shared_ptr<GameServerRequest> request, HandleError handleError = {},
                           Fallback fallback = {});
    // Before everything that waits.
    Task<bool> PrioritizedCall(std::shared_ptr<GameServerRequest> request, HandleError handleError = {},
                               Fallback fallback = {});

    // Shows the dialog and starts the game anew from its title. Several errors at a time share one return:
    // the first one's. Don't await it with input blocked.
    Task<> ShowErrorAndReturnToTitleAsync(std::string dialogKey, TextArguments arguments = {},
                                          std::function<Task<>()> afterDialog = {});
    void ReturnToTitleWithNetworkError();

    // Tells of a maintenance, with its times while it lasts. Gives the pressed button.
    Task<int> ShowMaintenanceNoticeAsync(std::string openTime, std::string closeTime, std::string plainKey,
                                         std::string periodKey, std::optional<std::string> leadingArgument = {});

  private:
    Task<bool> Settle(Task<bool> call);
    bool IsRetryable(const std::string& errorType) const;
    GameServer::ErrorHandler Policy(HandleError handleError, Fallback fallback);
    Task<ErrorHandlerResult> HandleErrorAsync(ErrorResponse error, HandleError handleError, Fallback fallback);
    Task<> ReturnToTitle(std::string dialogKey, TextArguments arguments, std::function<Task<>()> afterDialog);

    Task<> _returning;  // until the old screens are gone
};

}  // namespace game
