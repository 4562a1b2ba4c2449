#include "game/menu/account/AccountLinkModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<AccountLinkModel>(); });

struct Social_Kesta_Link : PostRequest {
    AuthorizationParam Parameters;
    struct Response : BaseResponse {
        std::string email;
        FIELDS(Response, (BaseResponse), email)
    };
    REQUEST(Social_Kesta_Link)
};

Task<> AccountLinkModel::RunAsync(PlatformAuthorizationHelper& page) {
    auto authorization = co_await SignInAsync(page, "D21_02_01");
    if (!authorization) co_return;
    const LinkResult result = co_await LinkAsync(std::move(*authorization));
    if (result.Succeeded)
        co_await _screens->ShowCommonDialogAsync("D21_02_02", {std::to_string(_session->GetPlayerId()), result.Email});
    else if (!_api->CommonErrorHandled) co_await _screens->ShowCommonDialogAsync(connectionDialog);
}

Task<LinkResult> AccountLinkModel::LinkAsync(AuthorizationParam authorization) {
    auto request = std::make_shared<Social_Kesta_Link>();
    request->Parameters = std::move(authorization);
    if (!co_await SendUntilAnswered(request)) co_return LinkResult{};
    co_return LinkResult{true, request->ResponseData->email};
}

}  // namespace game
