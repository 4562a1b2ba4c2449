// Moves between screens. All models share where the player is, so each of them may move him.
//
// A screen is a group of scenes on a layer. Changing the screen of a layer plays "Out1" on what leaves and
// "In1" on what comes; a screen on a higher layer opens above the one below. While a change runs input is
// blocked, and requests that arrive meanwhile are dropped, not queued.
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"
#include "game/app/SceneGroupAsset.h"
#include "game/server/ScreenServices.h"

namespace engine {
class Audio;
class Camera;
}  // namespace engine

namespace game {

class AnalyticsEventSender;
class ScreenContext;

class ScreenNavigator : public Tracked {
  public:
    // history: Back leads to the screen left. focus: a screen that is shown already is focused again.
    // Throws when it can't be shown: the player stays where he was, and is offered the title.
    Task<> NavigateAsync(SceneId scene, bool history = true, bool playAnim = true, bool focus = false);
    // For those who have another way on: false when it can't be shown, which only the log tells.
    Task<bool> TryNavigateAsync(SceneId scene, bool history = true, bool playAnim = true);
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
    // In place of all that is open. The front screen hides the change below it, and leaves once the new one shows;
    // then onShown is called. If the new one can't show, all stays.
    Task<> ReplaceAllAsync(SceneId scene, std::function<void()> onShown);
    // `kept` stays as it is, in front of nothing; who shows it again before the input is free makes it one of the
    // open screens.
    Task<> UnloadAllScenesAsync(SceneId kept = SceneId::None);
    Task<> FocusSceneAsync(SceneId scene, bool isLoad);
    // The title bar is left to the next screen below that has a title.
    void ShowLowerLayerMenuTitle();
    void ClearAllHistories();

    SceneId GetLayerSceneId(int layer = -1) const;  // of the front layer by default
    const SceneId& GetCurrentSceneId() const;
    bool IsCurrentScene(const SceneId& scene) const { return GetCurrentSceneId() == scene; }
    SceneId GetPreviousSceneId() const;
    int GetTopLayer() const;
    int GetLayerBelowTop() const;
    bool IsLayerRaised() const;

    void SetInputBlocked(bool active, InputBlockMode mode = InputBlockMode::Normal);
    ScopeGuard BlockInput(InputBlockMode mode = InputBlockMode::Normal);
    bool IsInputBlocked() const;
    bool CanInput() const { return !IsInputBlocked(); }
    Task<> WaitUntilInputUnblockedAsync();

    // Looks behind all menus: gives them a background colour of their own.
    Camera* GetMenuCamera();

  protected:
    // A screen can't be shown, and perhaps it was the only way on.
    virtual void OnUnreachable() {}

    Inject<ScreenContext> _context;
    Inject<SceneGroupAsset> _sceneGroups;
    Inject<AnalyticsEventSender> _analytics;

  private:
    Task<> ChangeScreen(SceneId scene, bool history, bool playAnim, bool focus);
    Task<> RegisterLayers(bool menuCameraEnabled);
    int PushLayer(int layer);
    std::vector<std::string> NamesOf(const SceneId& scene) const;
    bool ShowMenuTitle(const SceneId& scene, bool isCovered) const;
    bool IsShownOnOtherLayer(const std::string& sceneName, int layer) const;
    Task<> LoadInactive(std::string name, int layer);

    Inject<Audio> _audio;
    Ref<Camera> _menuCamera;
};

}  // namespace game
