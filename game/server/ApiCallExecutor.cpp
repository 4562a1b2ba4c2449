#include "game/server/ApiCallExecutor.h"

#include "engine/device/Device.h"
#include "game/GameUtility.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

Task<bool> ApiCallExecutor::Call(std::shared_ptr<GameServerRequest> request, HandleError handleError,
                                 Fallback fallback) {
    return Settle(server->Call(std::move(request), Policy(std::move(handleError), std::move(fallback))));
}

Task<bool> ApiCallExecutor::PrioritizedCall(std::shared_ptr<GameServerRequest> request, HandleError handleError,
                                            Fallback fallback) {
    return Settle(server->PrioritizedCall(std::move(request), Policy(std::move(handleError), std::move(fallback))));
}

// Not before its turn: the caller of the one before may still have to look.
Task<bool> ApiCallExecutor::Settle(Task<bool> call) {
    const bool hasSucceeded = co_await call;
    if (hasSucceeded) CommonErrorHandled = false;
    co_return hasSucceeded;
}

Task<bool> ApiCallExecutor::CallBlocked(std::shared_ptr<GameServerRequest> request, HandleError handleError,
                                        Fallback fallback) {
    ScopeGuard block = screens->BlockInput();
    co_return co_await Call(std::move(request), std::move(handleError), std::move(fallback));
}

// Errors that the table doesn't know, a broken connection included, may go away.
bool ApiCallExecutor::IsRetryable(const std::string& errorType) const {
    auto row = master->errorCodes.GetById(errorType);
    return !row || row->retryable;
}

GameServer::ErrorHandler ApiCallExecutor::Policy(HandleError handleError, Fallback fallback) {
    return [this, handleError, fallback](ErrorResponse error) {
        return HandleErrorAsync(std::move(error), handleError, fallback);
    };
}

Task<ErrorHandlerResult> ApiCallExecutor::HandleErrorAsync(ErrorResponse error, HandleError handleError,
                                                           Fallback fallback) {
    CommonErrorHandled = false;
    if (handleError && handleError(error)) co_return ErrorHandlerResult::Handled;

    // The whole game is concerned: the caller goes on at once, the dialog and the way to the title follow.
    CommonErrorHandled = true;
    if (error.type == "MAINTENANCE") {
        ShowErrorAndReturnToTitleAsync("D01_05_02");
    } else if (error.type == "DATE_CHANGES") {
        screens->ForgetShownNews();
        PlayerPrefsKeys::SetStringList(PlayerPrefsKeys::MENU_HOME_NEWS, {}, true);
        ShowErrorAndReturnToTitleAsync("D01_01_05");
    } else if (error.type == "UPDATE_REQUIRED") {
        ShowErrorAndReturnToTitleAsync("D01_05_07", {}, [this]() -> Task<> {
            if (auto store = tables->ExternalLink.Get("URL_STORE_GOOGLE")) Device::OpenInBrowser(store->url);
            return {};
        });
    } else if (error.type == "MASTER_UPDATE_REQUIRED" || error.type == "DLC_UPDATE_REQUIRED") {
        ShowErrorAndReturnToTitleAsync("D01_05_10");
    } else if (error.type == "BANNED_PLAYER") {
        ShowErrorAndReturnToTitleAsync("D01_01_10", {},
                                       [this] { return screens->OpenLinkInBrowser("URL_M22_01_001"); });
    } else if (IsRetryable(error.type)) {
        CommonErrorHandled = false;
        // The server may run on this device.
        co_await screens->ShowCommonDialogUnqueuedAsync(error.type == "DISK_ERROR" ? "NET_ERROR_10" : "D01_01_01");
        co_return ErrorHandlerResult::ShouldRetryRequest;
    } else if (fallback) {
        fallback();
    } else {
        ReturnToTitleWithNetworkError();
    }
    co_return ErrorHandlerResult::Handled;
}

void ApiCallExecutor::ReturnToTitleWithNetworkError() { ShowErrorAndReturnToTitleAsync("D01_01_02"); }

Task<> ApiCallExecutor::ShowErrorAndReturnToTitleAsync(std::string dialogKey, TextArguments arguments,
                                                       std::function<Task<>()> afterDialog) {
    if (_returning.IsDone())
        _returning = ReturnToTitle(std::move(dialogKey), std::move(arguments), std::move(afterDialog));
    return _returning;
}

Task<> ApiCallExecutor::ReturnToTitle(std::string dialogKey, TextArguments arguments,
                                      std::function<Task<>()> afterDialog) {
    co_await screens->ShowCommonDialogAsync(std::move(dialogKey), std::move(arguments));
    if (afterDialog) co_await afterDialog();
    // Navigation ignores requests while input is blocked: other flows finish first.
    co_await Until([this] { return !screens->IsInputBlocked(); });
    co_await screens->FadeOutBlackAsync(0.5f);
    co_await screens->UnloadAllScenesAsync();
    co_await Until([this] { return !screens->IsInputBlocked(); });
    _returning = {};  // what the new title runs into is news
    co_await screens->NavigateToTitleAsync();
}

Task<int> ApiCallExecutor::ShowMaintenanceNoticeAsync(std::string openTime, std::string closeTime, std::string plainKey,
                                                      std::string periodKey,
                                                      std::optional<std::string> leadingArgument) {
    auto now = GameUtility::GetNow();
    auto open = GameUtility::TryParseDate(openTime), close = GameUtility::TryParseDate(closeTime);
    bool lasts = open && close && *open <= now && now <= *close;
    if (!lasts || (leadingArgument && leadingArgument->empty()))
        return screens->ShowCommonDialogAsync(std::move(plainKey));

    auto start = open->ToLocal(), end = close->ToLocal();
    std::string endText = start.Date() == end.Date() ? *Format("{0:HH:mm}", end) : GameUtility::FormatDateTime(end);
    TextArguments arguments{GameUtility::FormatDateTime(start), endText};
    if (leadingArgument) arguments.insert(arguments.begin(), *leadingArgument);
    return screens->ShowCommonDialogAsync(std::move(periodKey), std::move(arguments));
}

}  // namespace game
