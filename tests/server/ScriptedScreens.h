// The screens as the server link sees them: closes every dialog at once and writes down what happened.
#pragma once

#include "engine/core/World.h"
#include "game/server/NetworkInstaller.h"
#include "game/server/ScreenServices.h"
#include "game/server/SessionService.h"

namespace game {

class ScriptedScreens : public ScreenServices {
  public:
    std::vector<std::string> log;
    std::map<std::string, int> buttons;         // what is pressed, 1 by default
    std::function<void(std::string)> onDialog;  // before it is closed
    int blocks = 0;

    explicit ScriptedScreens(Container& services) { Bind(services); }
    // Itself and everything that the server link needs.
    void Bind(Container& services) {
        services.BindInstance<ScreenServices>(*this);
        services.Bind<Analytics>();
        services.Bind<AnalyticsEventSender>();
        services.Bind<MasterSubSystem>();
        services.Bind<ClientMaster>();
        InstallNetwork(services);
    }

    void SetInputBlocked(bool active, InputBlockMode) override { blocks += active ? 1 : -1; }
    bool IsInputBlocked() const override { return blocks > 0; }
    Task<int> ShowCommonDialogAsync(std::string key, TextArguments arguments) override {
        for (auto& argument : arguments) key += " " + *argument.ToText("");
        log.push_back(key);
        if (onDialog) onDialog(key);
        co_await NextFrame();
        co_return buttons.contains(key) ? buttons[key] : 1;
    }
    Task<int> ShowCommonDialogUnqueuedAsync(std::string key, TextArguments arguments) override {
        return ShowCommonDialogAsync(std::move(key), std::move(arguments));
    }
    Task<> FadeOutBlackAsync(float) override { return Note("fade"); }
    Task<> UnloadAllScenesAsync() override { return Note("unload"); }
    Task<> NavigateToTitleAsync() override { return Note(blocks ? "title while blocked" : "title"); }
    Task<> OpenLinkInBrowser(std::string linkKey) override { return Note("open " + linkKey); }
    Task<> OpenLinkInWebViewAsync(std::string linkKey) override { return Note("page " + linkKey); }
    void ForgetShownNews() override { log.push_back("forget news"); }

  private:
    Task<> Note(std::string what) {
        log.push_back(std::move(what));
        return {};
    }
};

}  // namespace game
