#include "game/device/RemoteNotifiocation.h"

#include "engine/core/World.h"
#include "game/AppLog.h"
#include "game/device/PermissionHelper.h"

namespace game {

namespace {
constexpr double longestCheckSeconds = 5;
}

Task<> RemoteNotifiocation::CheckAndFixDependencies() {
    _isChecked = false;
    const ScopeGuard finish([this] { _isChecked = true; });  // however the check ends
    const std::string status = co_await _messages->CheckDependencies();
    if (status != "Available") AppLog::Error("[Pushwire] Could not resolve all Pushwire dependencies: ", status);
}

Task<> RemoteNotifiocation::InitializeAsync() {
    const double latest = World::Current().time.unscaledNow + longestCheckSeconds;
    co_await Until([this, latest] { return _isChecked || World::Current().time.unscaledNow >= latest; });
    if (!std::exchange(_isListening, true))
        _messages->MessageReceived.Subscribe(this, [this](const std::string& message) { MessageReceived(message); });
    co_await PermissionHelper::RequestPermissionAsync(*_permissions, "android.permission.POST_NOTIFICATIONS");
}

}  // namespace game
