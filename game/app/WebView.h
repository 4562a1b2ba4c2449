// A web page on a rectangle of the screen. It lies above everything the game draws, so it shows only while all
// groups around it are fully visible.
#pragma once

#include "engine/device/WebPage.h"
#include "engine/ui/CanvasItem.h"
#include "game/Game.h"

namespace game {

class WebView : public CanvasItem {
  public:
    // A page that hasn't come in time ends with OnLoadingError.
    void LoadURL(const std::string& url, double timeoutSeconds);
    void Show(bool fade) { SetShown(true, fade); }
    void Hide(bool fade) { SetShown(false, fade); }

    void SetOpenLinksInExternalBrowser(bool outside) { _page->opensLinksOutside = outside; }
    // Addresses with this scheme come to OnMessage instead of being opened.
    void AddUrlScheme(const std::string& scheme) { _page->ownSchemes.insert(scheme); }
    void SetRegisterShouldHandleRequest(std::function<bool(const std::string& address)> shouldLoad) {
        _page->shouldLoad = std::move(shouldLoad);
    }

    Event<const std::string&> OnPageStarted;
    Event<int, const std::string&> OnPageFinished;  // status, address
    Event<int, const std::string&> OnLoadingError;  // code, what happened
    Event<const WebMessage&> OnMessage;

  private:
    FIELDS(WebView, ())
    void Wake() override;
    void LateUpdate() override;
    void OnDisable() override { _page->SetAlpha(0); }
    void SetShown(bool shown, bool fade);

    std::unique_ptr<WebPage> _page;
    bool _isLoading = false;
    double _deadline = 0;  // of the load, on the steady clock
    float _shown = 0;
};

}  // namespace game
