#include "game/player/FeatureService.h"

#include "game/server/ApiCallExecutor.h"

namespace game {

Task<bool> FeatureService::SendBlocked(std::shared_ptr<GameServerRequest> request, std::function<void()> apply,
                                       HandleError handleError, InputBlockMode mode) {
    ScopeGuard block = _screens->BlockInput(mode);
    if (!co_await _api->Call(std::move(request), std::move(handleError))) co_return false;
    apply();
    co_return true;
}

FeatureService::HandleError FeatureService::Explain(std::map<std::string, std::string> dialogs) {
    return [this, dialogs = std::move(dialogs)](const ErrorResponse& error) {
        auto dialog = dialogs.find(error.type);
        if (dialog == dialogs.end()) return false;
        auto words = error.data.find("text");
        _screens->ShowCommonDialogAsync(dialog->second, {words == error.data.end() ? "" : words->second.Text()});
        return true;
    };
}

}  // namespace game
