#include "game/menu/account/PlatformAuthorizationHelper.h"

namespace game {

void PlatformAuthorizationHelper::Wake() {
    _panel->SetActive(false);
    _buttonBack->Clicked.Subscribe(this, [this] { End({.UserCanceled = true}); });
}

Task<PlatformAuthorizationHelper::AuthorizationResult> PlatformAuthorizationHelper::PerformAsync(
    std::string authorizeAddress) {
    if (_webView) throw std::logic_error("[PlatformAuthorizationHelper] Already started.");
    Completion<AuthorizationResult> result;
    _result = result;
    _isLoaded = false;
    _panel->SetActive(true);
    _webView = _webViewTemplate->GetObject().Clone().Get<WebView>();
    _webView->GetObject().SetActive(true);

    _webView->AddUrlScheme("vantrel-app");
    _webView->SetOpenLinksInExternalBrowser(false);
    _webView->OnPageFinished.Subscribe(this, [this](int, const std::string&) {
        if (_webView && !std::exchange(_isLoaded, true)) _webView->Show(true);
    });
    _webView->OnLoadingError.Subscribe(this, [this](int, const std::string&) { End({}); });
    _webView->OnMessage.Subscribe(this, [this](const WebMessage& message) {
        if (!_isLoaded) return;
        auto code = message.arguments.find("code"), state = message.arguments.find("state");
        bool complete = code != message.arguments.end() && state != message.arguments.end();
        End(complete ? AuthorizationResult{true, false, code->second, state->second} : AuthorizationResult{});
    });
    _webView->LoadURL(authorizeAddress, 10);
    co_return co_await result;
}

void PlatformAuthorizationHelper::End(AuthorizationResult result) {
    if (!_webView) return;
    Close();
    _result.SetResult(std::move(result));
}

void PlatformAuthorizationHelper::Cleanup() {
    if (!_webView) return;
    Close();
    _result.Cancel();
}

void PlatformAuthorizationHelper::Close() {
    _webView->GetObject().Destroy();
    _webView = nullptr;
    _panel->SetActive(false);
}

}  // namespace game
