// What the services below the screens may ask of them. The app's ScreenPresenter implements it and is bound
// under this name; tests bind a script.
#pragma once

#include <string>

#include "engine/core/Task.h"
#include "game/Game.h"
#include "game/master/TextArguments.h"

namespace game {

enum class InputBlockMode {
    Normal,   // nothing shows
    Loading,  // with the loading indicator
    OS        // the indicator over a darkened screen
};

class ScreenServices {
  public:
    virtual ~ScreenServices() = default;

    // Counted: input is free again when every block has been taken back, each with its own mode.
    virtual void SetInputBlocked(bool active, InputBlockMode mode) = 0;
    virtual bool IsInputBlocked() const = 0;

    // The dialogs of the common-dialog table. The answer is the number of the pressed button, from 1; 0 when
    // there is no such dialog.
    virtual Task<int> ShowCommonDialogAsync(std::string key, TextArguments arguments = {}) = 0;
    // Without waiting behind other dialogs, and above the input blocker.
    virtual Task<int> ShowCommonDialogUnqueuedAsync(std::string key, TextArguments arguments = {}) = 0;

    virtual Task<> FadeOutBlackAsync(float seconds) = 0;
    virtual Task<> UnloadAllScenesAsync() = 0;
    virtual Task<> NavigateToTitleAsync() = 0;  // M01_01, with history and animation, without focus

    // By the table of external links. Where no browser is, the game shows the page, and this ends when it is closed.
    virtual Task<> OpenLinkInBrowser(std::string linkKey) = 0;
    virtual Task<> OpenLinkInWebViewAsync(std::string linkKey) = 0;
    virtual void ForgetShownNews() = 0;  // the day has changed: show them again

    // For the span of a scope: auto block = screens->BlockInput();
    ScopeGuard BlockInput(InputBlockMode mode = InputBlockMode::Loading) {
        SetInputBlocked(true, mode);
        return ScopeGuard([this, mode] { SetInputBlocked(false, mode); });
    }
};

}  // namespace game
