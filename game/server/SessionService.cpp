#include "game/server/SessionService.h"

#include <charconv>

#include "engine/core/Workers.h"
#include "engine/device/Device.h"
#include "game/AppLog.h"
#include "game/PlayerPrefsKeys.h"
#include "game/master/DownloadedMaster.h"
#include "game/server/AddressableSupport.h"
#include "game/server/LastingRequest.h"

namespace game {

using Keys = PlayerPrefsKeys;

namespace {

// Killed before the answer is saved, the game gets the same player at its next start.
struct CreateThePlayer : CreatePlayer, LastingRequest {
    CreateThePlayer() {
        keptMessageId = Keys::GetString(Keys::ACCOUNT_CREATION);
        if (!keptMessageId.empty()) return;
        keptMessageId = MessageId();
        Keys::SetString(Keys::ACCOUNT_CREATION, keptMessageId, true);
    }
};

}  // namespace

Task<bool> SessionService::StartAsync() {
    if (!co_await CheckServerAsync()) co_return false;
    bool hasCatalog;
    {
        ScopeGuard block = screens->BlockInput(InputBlockMode::Normal);
        co_await content->InitializeAsync(EnvResponse->dlcDataUrl);
        hasCatalog = co_await content->LoadRemoteCatalog();
    }
    if (hasCatalog) co_return true;
    co_await api->ShowErrorAndReturnToTitleAsync("NET_ERROR_02");
    co_return false;
}

Task<bool> SessionService::CheckServerAsync() {
    ScopeGuard block = screens->BlockInput(InputBlockMode::Normal);
    ServiceStatus status = co_await locator->RetrieveInfoAsync();
    if (status.Error || status.UpdateRequired || status.UnderMaintenance) {
        block.End();
        Task<> title;
        if (status.Error) title = api->ShowErrorAndReturnToTitleAsync("NET_ERROR_01");
        else if (status.UpdateRequired)
            title = api->ShowErrorAndReturnToTitleAsync("D01_05_07", {}, [status]() -> Task<> {
                if (!status.StoreUrl.empty()) Device::OpenInBrowser(status.StoreUrl);
                return {};
            });
        else title = api->ShowErrorAndReturnToTitleAsync("D01_05_11", {status.MaintenanceMessage});
        co_await title;
        co_return false;
    }

    TermsVersion = status.TermsVersion;
    auto request = std::make_shared<Env>();
    request->Parameters.playerId = GetPlayerId();
    Task<bool> call =
        api->PrioritizedCall(request, {}, [this] { api->ShowErrorAndReturnToTitleAsync("NET_ERROR_01"); });
    if (!co_await call) co_return false;
    EnvResponse = request->ResponseData;
    Keys::SetString(Keys::SERVER_PAGES, EnvResponse->webviewUrl);
    Maintenance = EnvResponse->maintenance;
    co_return true;
}

Task<bool> SessionService::LoginAsync() {
    if (!co_await CreatePlayerIfNeededAsync()) co_return false;
    if (!co_await AuthenticateAsync()) co_return false;
    if (_banStatus == "caution") {
        co_await screens->ShowCommonDialogAsync("D01_01_09");
    }
    IsLoggedIn = true;

    bool hasMaster;
    {
        ScopeGuard block = screens->BlockInput();
        hasMaster = co_await DownloadMasterAsync(EnvResponse->masterVersionId, EnvResponse->masterDataUrl);
    }
    if (!hasMaster) screens->ShowCommonDialogAsync("NET_ERROR_05");
    co_return hasMaster;
}

Task<bool> SessionService::CreatePlayerIfNeededAsync() {
    if (Keys::AreLost()) Keys::Open();  // somebody may have put it right meanwhile
    if (GetPlayerId() != 0) co_return true;
    const bool isUnreadable = Keys::AreLost() || !GetPlayerToken().empty();
    if (isUnreadable && !co_await AskForNewPlayerAsync("NET_ERROR_06")) co_return false;

    auto request = std::make_shared<CreateThePlayer>();
    auto showError = [this] { screens->ShowCommonDialogAsync("NET_ERROR_03"); };
    if (!co_await api->CallBlocked(request, {}, showError)) co_return false;
    co_await SaveAccount(request->ResponseData->id, request->ResponseData->token);
    co_return true;
}

// The old login stays on the disk: it may be good for something yet.
Task<bool> SessionService::AskForNewPlayerAsync(std::string dialogKey) {
    constexpr int newPlayer = 2;  // not the button that is pressed without reading
    if (co_await screens->ShowCommonDialogAsync(std::move(dialogKey)) != newPlayer) co_return false;
    Keys::SetAside();
    ClearAccount();
    co_return true;
}

Task<bool> SessionService::AuthenticateAsync() {
    if (GetPlayerId() == 0) co_return false;
    auto request = std::make_shared<Login>();
    request->Parameters.id = GetPlayerId();
    request->Parameters.token = GetPlayerToken();
    auto showError = [this] { screens->ShowCommonDialogAsync("NET_ERROR_04"); };
    // The table of errors comes after the login. Without this, a player who is gone or has moved to another device
    // could only try again for ever.
    if (!co_await api->CallBlocked(request, Login::IsUnknownPlayer, showError)) {
        // The title goes on with the new player at the next tap.
        const ErrorResponse error = request->ResponseError();
        if (Login::IsUnknownPlayer(error))
            co_await AskForNewPlayerAsync(error.type == "LOST_PLAYER" ? "NET_ERROR_09" : "NET_ERROR_07");
        co_return false;
    }
    auto& answer = *request->ResponseData;
    if (answer.player.id != GetPlayerId()) co_await SaveAccount(answer.player.id, GetPlayerToken());
    _banStatus = answer.banStatus;
    co_return true;
}

Task<bool> SessionService::DownloadMasterAsync(std::string version, std::string url) {
    auto document = co_await locator->FetchMasterAsync(url);
    if (!document) co_return false;
    try {
        Task<std::shared_ptr<DownloadedMaster>> reading =
            Workers::Compute([text = std::move(*document), url] { return ReadMaster(text, url); });
        auto read = co_await reading;
        master->SetDownloadedMaster(version, std::move(*read));
        co_return true;
    } catch (const JsonError& error) {
        AppLog::Error("the master data is refused: ", error.what());
        co_return false;
    }
}

uint64_t SessionService::GetPlayerId() {
    if (_playerId == 0) {
        std::string text = Keys::GetString(Keys::ACCOUNT_PLAYERID, "0");
        std::from_chars(text.data(), text.data() + text.size(), _playerId);
        analytics->SetCustomerUserId(text);
        analytics->SendEvent(AppOpenedAnalyticsEvent());
    }
    return _playerId;
}

std::string SessionService::GetPlayerToken() {
    if (_playerToken.empty()) _playerToken = Keys::GetString(Keys::ACCOUNT_PLAYERTOKEN);
    return _playerToken;
}

Task<> SessionService::SaveAccount(uint64_t id, std::string token) {
    // Whose login can't be read may bring his player back by an account: the file would refuse him for ever.
    if (Keys::AreLost()) Keys::SetAside();
    if (id != _playerId)
        for (const Keys::Key trace : Keys::PlayersTraces) Keys::SetString(trace, "");
    _playerId = id;
    _playerToken = token;
    Keys::SetString(Keys::ACCOUNT_PLAYERID, std::to_string(id));
    Keys::SetString(Keys::ACCOUNT_PLAYERTOKEN, token);
    Keys::SetString(Keys::ACCOUNT_CREATION, "");
    analytics->SetCustomerUserId(std::to_string(id));
    while (!Keys::Save() && co_await screens->ShowCommonDialogAsync("NET_ERROR_08") != 0) continue;
}

void SessionService::ClearAccount() {
    _playerId = 0;
    _playerToken.clear();
    _banStatus.clear();
    IsLoggedIn = false;
    server->accessToken.clear();
    Keys::DeleteAll();
    analytics->SetCustomerUserId("");
    AccountCleared();
}

Task<bool> SessionService::ResetAccountAsync() {
    if (!co_await CheckServerAsync()) co_return false;
    ClearAccount();
    co_return true;
}

Task<> SessionService::LoadClientMasterAsync() {
    ScopeGuard block = screens->BlockInput(InputBlockMode::Normal);
    co_await tables->LoadAsync();
}

}  // namespace game
