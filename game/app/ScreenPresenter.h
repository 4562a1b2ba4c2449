// Base of every screen model: moving between screens, and the services that all screens use.
//
// A screen is a group of scenes on a layer. Changing the screen of a layer plays "Out1" on what leaves and
// "In1" on what comes; a screen on a higher layer opens above the one below. While a change runs input is
// blocked, and requests that arrive meanwhile are dropped, not queued.
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"
#include "game/app/SceneGroupAsset.h"
#include "game/app/ScreenContext.h"
#include "game/master/TextArguments.h"
#include "game/server/ScreenServices.h"

namespace engine {
class Audio;
class Camera;
}

namespace game {

class AnalyticsEventSender;
class ClientMaster;
class DialogSystem;
class MasterSubSystem;
class MasterUtility;

class ScreenPresenter : public Tracked, public std::enable_shared_from_this<ScreenPresenter> {
  public:
    virtual ~ScreenPresenter() = default;

    // ---- Moving between screens
    // history: Back leads to the screen left. focus: a screen that is shown already is focused again.
    Task<> NavigateAsync(SceneId scene, bool history = true, bool playAnim = true, bool focus = false);
    // Every view calls this first when it starts; the very first screen becomes the current one by it.
    Task<> InitializeAsync(bool menuCameraEnabled = true);
    Task<bool> GoBackAsync();
    // What return buttons do: back, or close the front layer when there is nothing to go back to.
    Task<> BackAsync();
    // Back when the previous screen is one of these, else to the scene. Returns whether it went back.
    bool ReturnOrNavigate(SceneId scene, const std::vector<SceneId>& returnable);
    // Without a scene the front layer.
    Task<> CloseLayerAsync(bool playAnim = true, SceneId scene = {});
    Task<> CloseAllLayersAsync(bool playAnim = true);
    // `kept` stays as it is, in front of nothing; who shows it again before the input is free makes it one of the
    // open screens.
    Task<> UnloadAllScenesAsync(SceneId kept = SceneId::None);
    Task<> FocusSceneAsync(SceneId scene, bool isLoad);
    // The title bar is left to the next screen below that has a title.
    void ShowLowerLayerMenuTitle();
    void ClearAllHistories();

    bool IsMade(const SceneId& scene) const;      // some screens are still to come
    SceneId GetLayerSceneId(int layer = -1) const;  // of the front layer by default
    SceneId GetCurrentSceneId() const { return _context->CurrentScene; }
    bool IsCurrentScene(const SceneId& scene) const { return _context->CurrentScene == scene; }
    SceneId GetPreviousSceneId() const;
    int GetTopLayer() const { return _context->LayerStack.empty() ? 0 : _context->LayerStack.back(); }
    int GetLayerBelowTop() const;
    bool IsLayerRaised() const { return _context->PreviousLayer < GetTopLayer(); }

    // ---- Services
    SoundController* GetSoundController() const { return _context->SoundController.Get(); }
    MenuTitle* GetMenuTitle() const { return _context->MenuTitle.Get(); }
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

    void SetInputBlocked(bool active, InputBlockMode mode = InputBlockMode::Normal);
    ScopeGuard BlockInput(InputBlockMode mode = InputBlockMode::Normal);
    bool IsInputBlocked() const;
    bool CanInput() const { return !IsInputBlocked(); }
    Task<> WaitUntilInputUnblockedAsync();

    void SetFadeOutCanvas(Ref<Canvas> canvas) { _context->FadeOutCanvas = canvas; }
    void SetFadeInCanvas(Ref<Canvas> canvas) { _context->FadeInCanvas = canvas; }
    // Looks behind all menus: gives them a background colour of their own.
    Camera* GetMenuCamera();
    // In the system's browser; only web addresses.
    void OpenUrl(const std::string& url);

  protected:
    Inject<ScreenContext> _context;
    Inject<SceneGroupAsset> _sceneGroups;
    Inject<DialogSystem> _dialogs;
    Inject<ClientMaster> _clientMaster;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _masterUtility;
    Inject<AnalyticsEventSender> _analytics;
    Inject<Audio> _audio;

  private:
    Task<> RegisterLayers(bool menuCameraEnabled);
    int PushLayer(int layer);
    std::vector<std::string> NamesOf(const SceneId& scene) const;
    bool ShowMenuTitle(const SceneId& scene, bool isCovered) const;
    bool IsShownOnOtherLayer(const std::string& sceneName, int layer) const;
    Task<> LoadInactive(std::string name, int layer);
    Task<int> ShowDialog(std::string key, TextArguments arguments, bool queue);

    Ref<Camera> _menuCamera;
};

}  // namespace game
