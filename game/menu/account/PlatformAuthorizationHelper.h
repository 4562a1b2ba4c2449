// The sign-in on the platform's own page, in a panel of the screen. The page ends by opening an address of the
// game's scheme that carries a code and a state.
#pragma once

#include "engine/ui/Button.h"
#include "game/app/WebView.h"

namespace game {

class PlatformAuthorizationHelper : public Component {
  public:
    struct AuthorizationResult {
        bool Success = false;
        bool UserCanceled = false;  // by the panel's back button
        std::string Code, State;
    };

    // One at a time. Leaving the screen ends the awaiting flow as cancelled: its view calls Cleanup.
    Task<AuthorizationResult> PerformAsync(std::string authorizeAddress);
    void Cleanup();

  private:
    void Wake() override;
    void End(AuthorizationResult result);
    void Close();

    Ref<Object> _panel;  // around the page; hidden without one
    Ref<Button> _buttonBack;
    Ref<WebView> _webViewTemplate;  // copied for every sign-in
    FIELDS(PlatformAuthorizationHelper, (), _panel, _buttonBack, _webViewTemplate)

    Ref<WebView> _webView;  // while a sign-in runs
    bool _isLoaded = false;
    Completion<AuthorizationResult> _result;
};

}  // namespace game
