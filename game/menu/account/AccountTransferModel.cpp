#include "game/menu/account/AccountTransferModel.h"

namespace game {

struct Social_Kesta_Migrate : PostRequest {
    AuthorizationParam Parameters;
    struct Response : BaseResponse {
        uint64_t playerId = 0;
        std::string token;
        FIELDS(Response, (BaseResponse), playerId, token)
    };
    REQUEST(Social_Kesta_Migrate)
    bool IsComplete() const override { return ResponseData->playerId != 0 && !ResponseData->token.empty(); }
};

Task<MigrateResult> AccountTransferModel::MigrateAsync(AuthorizationParam authorization) {
    auto request = std::make_shared<Social_Kesta_Migrate>();
    request->Parameters = std::move(authorization);
    Task<bool> send = Send(request);
    if (!co_await send) co_return MigrateResult{.NotLinked = request->ResponseError().type == "NON_LINKED_KESTA_ID"};
    _session->SaveAccount(request->ResponseData->playerId, request->ResponseData->token);
    co_return MigrateResult{.Succeeded = true};
}

Task<> AccountTransferModel::ClearCache() {
    Task<int> question = _screens->ShowCommonDialogAsync("D01_04_01");
    if (co_await question != 1) co_return;
    {
        ScopeGuard block = _screens->BlockInput(InputBlockMode::Normal);
        co_await Delay(500);
        _content->DeleteAllAssetBundleCache();
    }
    Task<int> done = _screens->ShowCommonDialogAsync("D01_04_02");
    co_await done;
}

Task<> AccountTransferModel::DeletePlayerData() {
    Task<int> question = _screens->ShowCommonDialogAsync("D01_04_03");
    if (co_await question != 2) co_return;
    Task<int> lastQuestion = _screens->ShowCommonDialogAsync("D01_04_04");
    if (co_await lastQuestion != 1) co_return;

    Task<bool> start = _session->StartAsync();
    if (!co_await start) co_return;
    Task<bool> login = _session->LoginAsync();
    if (!co_await login) co_return;
    Task<bool> deletion = _player->DeletePlayerAsync();
    if (!co_await deletion) co_return;

    _session->ClearAccount();
    Task<int> done = _screens->ShowCommonDialogAsync("D01_04_05");
    co_await done;
}

}  // namespace game
