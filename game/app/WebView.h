// A web page on a rectangle of the screen: drawn, faded and covered like any picture.
#pragma once

#include "engine/device/WebPage.h"
#include "engine/ui/Control.h"
#include "engine/ui/Picture.h"
#include "game/Game.h"

namespace game {

class WebView : public Control {
  public:
    // A page that hasn't come in time ends with OnLoadingError.
    void LoadURL(const std::string& url, double timeoutSeconds);
    // Hidden at first.
    void Show(bool fade) { SetShown(true, fade); }
    void Hide(bool fade) { SetShown(false, fade); }
    bool IsSeen() const { return _shown > 0 && _texture; }  // shown, and drawn by the browser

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
    FIELDS(WebView, (Control))
    void Wake() override;
    void LateUpdate() override;
    void OnDisable() override;
    void SetShown(bool shown, bool fade);
    void CheckTime();

    // ---- Fingers and keys belong to the page while it is seen.
    bool TakesClicks() const override { return _shown > 0; }
    bool TakesDrag(Vec2) const override { return _shown > 0; }
    bool TakesWheel() const override { return _shown > 0; }
    void OnPointerDown(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override { Touch(InputEvent::FingerMove, pointer); }
    void OnPointerUp(const Pointer& pointer) override { Touch(InputEvent::FingerUp, pointer); }
    void OnWheel(Vec2 notches) override;
    void OnKey(const InputEvent& event) override;
    void OnKeyTargetChanged(bool isTarget) override;
    void Touch(InputEvent::Kind kind, const Pointer& pointer);

    std::unique_ptr<WebPage> _page;
    Ref<Picture> _picture;
    std::shared_ptr<Texture> _texture;
    Vec2 _size{0};  // of the page in pixels
    bool _isLoading = false;
    double _deadline = 0;  // of the load, on the steady clock
    float _shown = 0;
    Tween _fade;
    bool _isTyping = false;  // a text field of the page has the attention
};

}  // namespace game
