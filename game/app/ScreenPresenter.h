// Base of every screen's model: it moves between screens, and has at hand what all of them use: texts, tables,
// sounds, dialogs and fades. Ways to the next screen:
//
//   <SideButton leadsTo="M08_05"/>                a tap and nothing else
//   _model->NavigateAsync("M02_01", false);       without a way back
//   co_await OpenByItself("M09_03");              from a view: what nobody has tapped
//   co_await _model->GoOnToAsync("M12_09");       from a screen that is done
//   co_await StartOverAtAsync("M12_10", false);   through black, with all others gone
#pragma once

#include "engine/core/Math.h"
#include "game/app/ScreenNavigator.h"
#include "game/app/SharedValues.h"
#include "game/master/TextArguments.h"

namespace engine {
class Canvas;
}

namespace game {

class ClientMaster;
class DialogSystem;
class MasterSubSystem;
class MasterUtility;
class MenuTitle;
class SoundController;

class ScreenPresenter : public ScreenNavigator {
  public:
    virtual ~ScreenPresenter() = default;

    SoundController* GetSoundController() const;
    // As a button sounds: for taps of which only some open a window, which has a sound of its own.
    void PlayTap() const;
    MenuTitle* GetMenuTitle() const;
    MasterSubSystem& GetMasterSubSystem() const { return *_master; }
    ClientMaster& GetClientMaster() const { return *_clientMaster; }
    MasterUtility& GetMasterUtility() const { return *_masterUtility; }

    std::string GetText(std::string_view key, const std::optional<TextArguments>& arguments = std::nullopt) const;
    // "3 d left", "5 h left" or "12 min left".
    std::string GetRemainingTimeText(const DateTime& target) const;

    // The dialog of that key in the table; the answer is the number of the button, 0 when there is no such
    // dialog. Queued behind open ones, or at once in front of everything.
    Task<int> ShowCommonDialogAsync(std::string key, TextArguments arguments = {});
    Task<int> ShowCommonDialogUnqueuedAsync(std::string key, TextArguments arguments = {});
    bool IsDialogShowing() const;

    // Input is blocked while the screen is covered or uncovered.
    Task<> FadeOutAsync(Color color, float seconds);
    Task<> FadeOutBlackAsync(float seconds) { return FadeOutAsync({0, 0, 0, 1}, seconds); }
    Task<> FadeInAsync(float seconds);
    // Covers the screen in black, unloads all and goes on at another one, which is still covered.
    Task<> StartOverAtAsync(SceneId scene, bool playAnim = true);
    // From a screen that is done: there is no way back, and only the title is left when the next one can't be shown.
    Task<> GoOnToAsync(SceneId scene, bool playAnim = true);

    void SetFadeOutCanvas(Ref<Canvas> canvas);
    void SetFadeInCanvas(Ref<Canvas> canvas);
    // In the system's browser, or in the game's own page where there is none; only web addresses.
    void OpenUrl(const std::string& url);

  protected:
    void OnUnreachable() override { OfferTitle(true); }

    Inject<SharedValues> _shared;
    Inject<DialogSystem> _dialogs;
    Inject<ClientMaster> _clientMaster;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _masterUtility;

  private:
    Task<> OfferTitle(bool canStay);
    Task<int> ShowDialog(std::string key, TextArguments arguments, bool queue);
};

}  // namespace game
