// What the services below the screens ask of them, answered by the screens.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/ShownNews.h"

namespace game {

class AppScreenServices : public ScreenServices {
  public:
    void SetInputBlocked(bool active, InputBlockMode mode) override { _presenter->SetInputBlocked(active, mode); }
    bool IsInputBlocked() const override { return _presenter->IsInputBlocked(); }
    Task<int> ShowCommonDialogAsync(std::string key, TextArguments arguments) override {
        return _presenter->ShowCommonDialogAsync(std::move(key), std::move(arguments));
    }
    Task<int> ShowCommonDialogUnqueuedAsync(std::string key, TextArguments arguments) override {
        return _presenter->ShowCommonDialogUnqueuedAsync(std::move(key), std::move(arguments));
    }
    Task<> FadeOutBlackAsync(float seconds) override { return _presenter->FadeOutBlackAsync(seconds); }
    Task<> UnloadAllScenesAsync() override { return _presenter->UnloadAllScenesAsync(); }
    Task<> NavigateToTitleAsync() override { return _presenter->NavigateAsync("M01_01"); }
    Task<> OpenLinkInBrowser(std::string linkKey) override {
        co_await _presenter->WaitUntilInputUnblockedAsync();  // else no page could be shown
        _links->OpenLinkInBrowser(linkKey);
        co_await _presenter->WaitUntilInputUnblockedAsync();
        co_await Until([this] { return _presenter->GetLayerSceneId() != "M66_01"; });
    }
    Task<> OpenLinkInWebViewAsync(std::string linkKey) override {
        co_await _links->OpenLinkInWebViewAsync(std::move(linkKey));
    }
    void ForgetShownNews() override { _shared->Of<ShownNews>().ids.clear(); }

  private:
    Inject<ScreenPresenter> _presenter;
    Inject<SharedValues> _shared;
    Inject<ExternalLinkHelper> _links;
};

}  // namespace game
