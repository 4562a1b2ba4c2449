#include "game/app/WebView.h"

#include <chrono>

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace game {

namespace {
double SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
constexpr int timedOut = -1;
}  // namespace

void WebView::Wake() {
    _page = WebPage::Create();
    _page->Started.Subscribe(this, [this](const std::string& url) { OnPageStarted(url); });
    _page->Finished.Subscribe(this, [this](int status, const std::string& url) {
        _isLoading = false;
        OnPageFinished(status, url);
    });
    _page->Failed.Subscribe(this, [this](int code, const std::string& message) {
        LogError("the web page failed to load: ", message, " (", code, ")");
        _isLoading = false;
        OnLoadingError(code, message);
    });
    _page->Message.Subscribe(this, [this](const WebMessage& message) { OnMessage(message); });
}

void WebView::LoadURL(const std::string& url, double timeoutSeconds) {
    _isLoading = true;
    _deadline = SteadySeconds() + timeoutSeconds;
    _page->Load(url);
}

void WebView::SetShown(bool shown, bool fade) {
    TweenTo<float>(this, _shown, shown ? 1.f : 0.f, fade ? 0.4f : 0.f, [this](float now) { _shown = now; });
}

void WebView::LateUpdate() {
    _page->SetPlace(WindowArea());
    _page->SetAlpha(CanvasGroup::AlphaOf(GetObject()) >= 1 ? _shown : 0);
    if (!_isLoading || SteadySeconds() < _deadline) return;
    _isLoading = false;
    _page->StopLoading();
    LogError("the web page did not load in time");
    OnLoadingError(timedOut, "the page did not load in time");
}

}  // namespace game
