#include "game/menu/account/AccountTransferModel.h"

#include "engine/data/Files.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/story/files/FileIOManager.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<AccountTransferModel>(); });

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

void AccountTransferModel::Initialize() { _session->AccountCleared.Subscribe(this, SetStorySavesAside); }

void AccountTransferModel::SetStorySavesAside() {
    const std::filesystem::path folder = FileIOManager::SdkPersistentDataPath();  // ends with a slash
    SetAside(folder.parent_path());
}

Task<MigrateResult> AccountTransferModel::MigrateAsync(AuthorizationParam authorization) {
    auto request = std::make_shared<Social_Kesta_Migrate>();
    request->Parameters = std::move(authorization);
    if (!co_await SendUntilAnswered(request))
        co_return MigrateResult{.NotLinked = request->ResponseError().type == "NON_LINKED_KESTA_ID"};
    const auto& player = *request->ResponseData;
    if (HasAccount() && _session->GetPlayerId() != player.playerId) SetStorySavesAside();
    co_await _session->SaveAccount(player.playerId, player.token);
    // What this run knows and has chosen is about the player before.
    _player->ResetPlayerState();
    _shared->Reset();
    co_return MigrateResult{.Succeeded = true};
}

Task<std::optional<bool>> AccountTransferModel::IsRefusedAsync() {
    auto request = std::make_shared<Login>();
    request->Parameters.id = _session->GetPlayerId();
    request->Parameters.token = _session->GetPlayerToken();
    if (co_await SendUntilAnswered(request)) co_return false;
    if (Login::IsUnknownPlayer(request->ResponseError())) co_return true;
    co_return std::nullopt;
}

Task<bool> AccountTransferModel::TransferAsync(PlatformAuthorizationHelper& page) {
    const Ref<PlatformAuthorizationHelper> panel = page;
    // A player here would be lost, unless he is lost already: gone, or moved to another device.
    if (HasAccount()) {
        if (!co_await _session->StartAsync()) co_return true;
        const std::optional<bool> isRefused = co_await IsRefusedAsync();
        if (_api->CommonErrorHandled) co_return true;
        if (!isRefused.value_or(false)) {
            co_await _screens->ShowCommonDialogAsync(isRefused ? "D21_04_04" : connectionDialog);
            co_return true;
        }
    }
    if (co_await _screens->ShowCommonDialogAsync("D21_03_01") == 2) co_return true;
    if (!co_await _session->StartAsync()) co_return true;  // a fresh title is on its way
    auto authorization = co_await SignInAsync(*panel, "D21_04_01");
    if (!authorization) co_return _api->CommonErrorHandled;
    const MigrateResult result = co_await MigrateAsync(std::move(*authorization));
    if (_api->CommonErrorHandled) co_return true;
    const char* outcome = result.Succeeded ? "D21_04_02" : result.NotLinked ? "D01_01_11" : connectionDialog;
    co_await _screens->ShowCommonDialogAsync(outcome);
    co_return result.Succeeded;
}

Task<> AccountTransferModel::ClearCache() {
    if (co_await _screens->ShowCommonDialogAsync("D01_04_01") != 1) co_return;
    {
        ScopeGuard block = _screens->BlockInput(InputBlockMode::Normal);
        co_await Delay(500);
        _content->DeleteAllAssetBundleCache();
    }
    co_await _screens->ShowCommonDialogAsync("D01_04_02");
}

Task<> AccountTransferModel::DeletePlayerData() {
    if (co_await _screens->ShowCommonDialogAsync("D01_04_03") != 2) co_return;
    if (co_await _screens->ShowCommonDialogAsync("D01_04_04") != 1) co_return;

    if (HasAccount()) {  // else there is nothing on the server, and the login would make a player
        if (!co_await _session->StartAsync()) co_return;
        if (co_await FinishInterruptedDeletionAsync() || !co_await _session->LoginAsync()) co_return;
        PlayerPrefsKeys::SetBool(PlayerPrefsKeys::ACCOUNT_DELETION, true, true);
        if (!co_await _player->DeletePlayerAsync()) co_return;
    }
    co_await ForgetPlayer();
}

Task<bool> AccountTransferModel::FinishInterruptedDeletionAsync() {
    if (!PlayerPrefsKeys::GetBool(PlayerPrefsKeys::ACCOUNT_DELETION)) co_return false;
    const std::optional<bool> isRefused = co_await IsRefusedAsync();
    if (isRefused.value_or(false)) co_await ForgetPlayer();
    else if (isRefused) PlayerPrefsKeys::SetBool(PlayerPrefsKeys::ACCOUNT_DELETION, false, true);
    co_return isRefused.value_or(false);
}

Task<> AccountTransferModel::ForgetPlayer() {
    FileIOManager().DeleteDirectory(FileIOManager::SdkPersistentDataPath());
    _session->ClearAccount();
    co_await _screens->ShowCommonDialogAsync("D01_04_05");
}

}  // namespace game
