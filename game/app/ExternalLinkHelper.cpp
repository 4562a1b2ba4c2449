#include "game/app/ExternalLinkHelper.h"

#include "engine/device/Device.h"
#include "game/PlayerPrefsKeys.h"
#include "game/SystemInfoUtil.h"
#include "game/server/SessionService.h"

namespace game {

std::string ExternalLinkHelper::GetLinkUrl(std::string_view key) const {
    const auto row = _clientMaster->ExternalLink.Get(key);
    if (!row) return "";
    std::string url = row->url;
    if (url.find("{0}") != url.npos) {
        const std::string version =
            "ver" + RuntimeBuildConfig::Instance().version + " (" + SystemInfoUtil::GetBuildNumber() + ")";
        url = Format(url, _session->GetPlayerId(), Device::System(), Device::Model(), version).value_or(url);
    }
    if (url.starts_with("http")) return url;
    // A suspended player hears nothing from the server but that, and is to read why.
    const auto environment = _session->EnvResponse;
    return (environment ? environment->webviewUrl : PlayerPrefsKeys::GetString(PlayerPrefsKeys::SERVER_PAGES)) + url;
}

Task<bool> ExternalLinkHelper::OpenUrlInWebViewAsync(std::string url) {
    if (url.empty()) co_return false;
    _shared->Of<OpenPage>().address = url;
    co_await _presenter->NavigateAsync("M66_01", true, false);
    co_return true;
}

bool ExternalLinkHelper::OpenUrlInBrowser(std::string url) {
    std::erase(url, ' ');
    if (url.empty()) return false;
    _presenter->OpenUrl(url);
    return true;
}

void ExternalLinkHelper::OpenUrlWithPlayerIdInBrowser(const std::string& address) {
    _presenter->OpenUrl(Format(address, _session->GetPlayerId()).value_or(address));
}

}  // namespace game
