#include "game/menu/web/M66_01View.h"

#include "engine/core/World.h"

namespace game {

namespace {
// Two taps on a link open it once.
constexpr double requestInterval = 0.4;
double Now() { return World::Current().time.unscaledNow; }
}  // namespace

void M66_01View::PlatformOnEnable() {
    if (_webView) _webView->GetObject().Destroy();
    Object& page = _webViewPrefab->GetObject().Clone(_rootWebView.Get());
    page.SetActive(true);
    _webView = page.Get<WebView>();
    _webView->SetOpenLinksInExternalBrowser(true);
    _webView->SetRegisterShouldHandleRequest([this](const std::string&) { return ShouldHandleRequest(); });
    _webView->OnPageFinished.Subscribe(this, [this](int, const std::string&) {
        _loading->SetActive(false);
        _webView->Show(false);
    });
    _webView->OnLoadingError.Subscribe(this, [this](int, const std::string&) {
        _loading->SetActive(false);
        _webView->Hide(false);  // the last picture of a page that has died
        _failed->SetActive(true);
    });
}

void M66_01View::PlatformOnAnimInCompleted() {
    _failed->SetActive(false);
    _loading->SetActive(true);
    if (!_model->LoadPage(*_webView)) _loading->SetActive(false);
}

// The tap that brings the game back to the front is not meant for a link.
void M66_01View::OnAppFocus(bool focus) {
    if (focus) _lastRequest = Now();
}

bool M66_01View::ShouldHandleRequest() {
    if (_lastRequest >= 0 && Now() - _lastRequest < requestInterval) return false;
    _lastRequest = Now();
    return true;
}

void M66_01View::OnClickBack() {
    if (_webView) _webView->GetObject().Destroy();
    (void)_model->CloseLayerAsync();
}

}  // namespace game
