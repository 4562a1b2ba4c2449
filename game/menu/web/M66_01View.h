// Shows one web page above the screen that opened it. Links on the page open in the system's browser.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/web/WebPageModel.h"

namespace game {

class M66_01View : public ScreenView<WebPageModel> {
    Ref<Object> _rootWebView;
    Ref<WebView> _webViewPrefab;
    Ref<Object> _loading, _failed;
    FIELDS(M66_01View, (SceneView), _rootWebView, _webViewPrefab, _loading, _failed)
    METHODS(M66_01View, SceneView, OnClickBack)

    void PlatformOnEnable() override;
    void PlatformOnAnimInCompleted() override;
    void OnAppFocus(bool focus) override;

    bool ShouldHandleRequest();
    void OnClickBack();

    Ref<WebView> _webView;
    double _lastRequest = -1;  // the last link that was let through, in seconds of frame time
};

}  // namespace game
