#include "game/menu/account/AccountModel.h"

namespace game {

struct Social_Kesta_Auth : PostRequest {
    struct Response : BaseResponse {
        std::string sessionId, authorizeEndpoint;
        FIELDS(Response, (BaseResponse), sessionId, authorizeEndpoint)
    };
    REQUEST(Social_Kesta_Auth)
    bool IsComplete() const override { return IsSafeAddress(ResponseData->authorizeEndpoint); }
};

Task<bool> AccountModel::SendUntilAnswered(std::shared_ptr<GameServerRequest> request) {
    const auto isHandledHere = [](const ErrorResponse& error) {
        return !error.type.empty() && error.type != "BANNED_PLAYER";
    };
    return _api->CallBlocked(std::move(request), isHandledHere);
}

Task<AuthorizationStartResult> AccountModel::AuthorizeAsync() {
    auto request = std::make_shared<Social_Kesta_Auth>();
    const auto isHandledHere = [](const ErrorResponse& error) { return error.type != "BANNED_PLAYER"; };
    if (!co_await _api->CallBlocked(request, isHandledHere)) co_return AuthorizationStartResult{};
    co_return AuthorizationStartResult{true, request->ResponseData->sessionId,
                                       request->ResponseData->authorizeEndpoint};
}

Task<std::optional<AuthorizationParam>> AccountModel::SignInAsync(PlatformAuthorizationHelper& page,
                                                                  std::string cancelledDialog) {
    const Ref<PlatformAuthorizationHelper> panel = page;
    const AuthorizationStartResult start = co_await AuthorizeAsync();
    if (_api->CommonErrorHandled) co_return std::nullopt;
    std::string problem = connectionDialog;
    if (start.Succeeded) {
        auto result = co_await panel->PerformAsync(start.AuthorizeEndpoint);
        if (result.Success) co_return AuthorizationParam{start.SessionId, result.Code, result.State};
        if (result.UserCanceled) problem = std::move(cancelledDialog);
    }
    co_await _screens->ShowCommonDialogAsync(std::move(problem));
    co_return std::nullopt;
}

}  // namespace game
