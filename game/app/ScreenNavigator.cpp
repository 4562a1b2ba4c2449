#include "game/app/ScreenNavigator.h"

#include <algorithm>
#include <set>

#include "engine/audio/Audio.h"
#include "engine/core/World.h"
#include "engine/device/Device.h"
#include "engine/render/Pictures.h"
#include "engine/ui/Camera.h"
#include "game/AnalyticsEventSender.h"
#include "game/AppLog.h"
#include "game/app/FocusSound.h"
#include "game/app/InputBlocker.h"
#include "game/app/SceneView.h"
#include "game/app/ScreenContext.h"
#include "game/sound/SoundController.h"

namespace game {

namespace {

constexpr double transitionMilliseconds = 500;

bool SendsChangeEvent(const SceneId& scene) {
    static const std::set<SceneId> reported = {"M03_01", "M04_09", "M08_01", "M12_01", "M13_01", "M50_04"};
    return reported.contains(scene);
}

bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

template <class Call>
void ForEachRoot(const std::string& sceneName, Call call) {
    Scene* scene = World::Current().FindScene(sceneName);
    if (!scene) return;
    std::vector<Ref<Object>> roots;
    for (auto& root : scene->Roots()) roots.push_back(root.get());
    for (const Ref<Object>& root : roots)
        if (root) call(*root, root->Get<SceneView>());
}

// A hook that fails must not leave a change of screens half done.
template <class Call>
void Tell(SceneView* view, Call call) {
    if (view) Guarded(ClassName(*view), [&] { call(*view); });
}

template <class Call>
void ForEachView(const std::string& sceneName, Call call) {
    ForEachRoot(sceneName, [&](Object&, SceneView* view) { Tell(view, call); });
}

void Show(const std::string& sceneName, bool playAnim) {
    ForEachRoot(sceneName, [playAnim](Object& root, SceneView* view) {
        root.SetActive(true);
        Tell(view, [](SceneView& each) { each.PlatformOnEnable(); });
        Tell(view, [playAnim](SceneView& each) {
            if (playAnim) each.PlatformPlayAnim("In1");
            else each.PlatformResetAnim();
        });
    });
}

void BeginToHide(const std::string& sceneName) {
    ForEachView(sceneName, [](SceneView& view) { view.PlatformPlayAnim("Out1"); });
}

void Hide(const std::string& sceneName) {
    ForEachRoot(sceneName, [](Object& root, SceneView* view) {
        Tell(view, [](SceneView& each) { each.PlatformOnAnimOutCompleted(); });
        root.SetActive(false);
    });
}

bool IsShown(const std::string& sceneName) {
    bool isShown = false;
    ForEachRoot(sceneName, [&](Object& root, SceneView* view) { isShown |= view && root.IsActive(); });
    return isShown;
}

}  // namespace

// ---- What is shown where

SceneId ScreenNavigator::GetLayerSceneId(int layer) const {
    const auto found = _context->LayerScenes.find(layer < 0 ? GetTopLayer() : layer);
    return found == _context->LayerScenes.end() ? SceneId::None : found->second;
}

const SceneId& ScreenNavigator::GetCurrentSceneId() const { return _context->CurrentScene; }

int ScreenNavigator::GetTopLayer() const { return _context->LayerStack.empty() ? 0 : _context->LayerStack.back(); }

bool ScreenNavigator::IsLayerRaised() const { return _context->PreviousLayer < GetTopLayer(); }

SceneId ScreenNavigator::GetPreviousSceneId() const {
    const auto history = _context->LayerHistories.find(GetTopLayer());
    if (history == _context->LayerHistories.end() || history->second.empty()) return SceneId::None;
    return history->second.back();
}

int ScreenNavigator::GetLayerBelowTop() const {
    const auto& stack = _context->LayerStack;
    return stack.size() < 2 ? 0 : stack[stack.size() - 2];
}

int ScreenNavigator::PushLayer(int layer) {
    auto& stack = _context->LayerStack;
    _context->PreviousLayer = stack.empty() ? 0 : stack.back();
    if (stack.empty() || stack.back() != layer) stack.push_back(layer);
    return _context->PreviousLayer;
}

std::vector<std::string> ScreenNavigator::NamesOf(const SceneId& scene) const {
    const auto* group = _sceneGroups->Find(scene);
    return group ? group->Names : std::vector<std::string>();
}

bool ScreenNavigator::IsShownOnOtherLayer(const std::string& sceneName, int layer) const {
    return std::ranges::any_of(_context->LayerScenes, [&](auto& shown) {
        return shown.first != layer && Contains(NamesOf(shown.second), sceneName);
    });
}

void ScreenNavigator::ClearAllHistories() {
    for (auto& [layer, history] : _context->LayerHistories) history.clear();
}

bool ScreenNavigator::ShowMenuTitle(const SceneId& scene, bool isCovered) const {
    bool isShown = false;
    for (const std::string& name : NamesOf(scene))
        ForEachView(name, [&](SceneView& view) { isShown |= view.ShowMenuTitle(isCovered); });
    return isShown;
}

void ScreenNavigator::ShowLowerLayerMenuTitle() {
    const std::vector<int> stack = _context->LayerStack;
    for (size_t below = stack.size(); below-- > 1;)
        if (ShowMenuTitle(GetLayerSceneId(stack[below - 1]), true)) return;
    if (MenuTitle* bar = _context->MenuTitle.Get()) bar->Hide();
}

// ---- Changing screens

Task<> ScreenNavigator::InitializeAsync(bool menuCameraEnabled) {
    if (_context->LayerScenes.contains(0)) co_return;
    co_await RegisterLayers(menuCameraEnabled);
    const Scene* first = World::Current().ActiveScene();
    const SceneId scene(first ? first->Name() : "");
    if (_sceneGroups->Find(scene) && !IsInputBlocked()) co_await NavigateAsync(scene);
}

Task<> ScreenNavigator::RegisterLayers(bool menuCameraEnabled) {
    co_await Until([this] { return _audio->IsReady(); });
    for (const auto& group : _sceneGroups->SceneGroups()) {
        if (_context->LayerScenes.contains(group.Layer)) continue;
        _context->LayerScenes[group.Layer] = SceneId::None;
        _context->LayerHistories[group.Layer].clear();
    }
    if (Camera* camera = GetMenuCamera()) camera->GetObject().SetActive(menuCameraEnabled);
}

Task<> ScreenNavigator::LoadInactive(std::string name, int layer) {
    World& world = World::Current();
    if (!world.FindScene(name)) {
        const Ref<Scene> scene = co_await world.LoadScene(name);
        for (auto& root : scene->Roots())
            for (Canvas* canvas : root->GetInChildren<Canvas>(true)) {
                const Object* around = canvas->GetObject().Parent();
                if (!around || !around->GetInParent<Canvas>()) canvas->SetOrder(canvas->Order() + 100 * layer);
            }
    }
    ForEachRoot(name, [](Object& root, SceneView*) { root.SetActive(false); });
}

Task<> ScreenNavigator::NavigateAsync(SceneId scene, bool history, bool playAnim, bool focus) {
    try {
        co_await ChangeScreen(scene, history, playAnim, focus);
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        OnUnreachable();
        throw;
    }
}

Task<bool> ScreenNavigator::TryNavigateAsync(SceneId scene, bool history, bool playAnim) {
    try {
        co_await ChangeScreen(scene, history, playAnim, false);
        co_return true;
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        ReportFailure(scene.Name(), std::current_exception());
        co_return false;
    }
}

Task<> ScreenNavigator::ChangeScreen(SceneId scene, bool history, bool playAnim, bool focus) {
    const auto* group = _sceneGroups->Find(scene);
    if (!group) AppLog::Error("no row of data/SceneGroupAsset.json leads to ", scene.Name());
    if (IsInputBlocked() || _context->IsTransitionLocked || !group) co_return;
    const int layer = group->Layer;
    const std::vector<std::string>& names = group->Names;
    ScopeGuard block = BlockInput();
    if (_context->LayerScenes.empty()) co_await RegisterLayers(true);

    const SceneId left = GetLayerSceneId(layer);
    if (left == scene) {
        if (focus) co_await FocusSceneAsync(scene, false);
        co_return;
    }
    if (SendsChangeEvent(scene)) {
        const SceneId front = GetLayerSceneId();  // not the menu that is being replaced
        const SceneId from = front.IsNone() ? _context->CurrentScene : front;
        _analytics->SendEvent(ChangeSceneAnalyticsEvent(from.Name(), scene.Name()));
    }

    const NavigationState before = *_context;
    _context->LayerScenes[layer] = scene;
    auto& past = _context->LayerHistories[layer];
    if (history && !left.IsNone() && (past.empty() || past.back() != left)) past.push_back(left);
    const int previousLayer = PushLayer(layer);

    const std::vector<std::string> leftNames = NamesOf(left);
    World& world = World::Current();
    std::exception_ptr failure;
    try {
        if (before.CurrentScene.IsNone())
            co_await LoadInactive(scene.Name(), layer);  // the start has loaded it: it enters like others
        for (const std::string& name : names)
            if (!world.FindScene(name)) co_await LoadInactive(name, layer);
        co_await FocusSceneAsync(scene, true);
    } catch (...) {
        failure = std::current_exception();
    }
    if (failure) {
        // The screen can't be shown: the player stays where he was and may try again.
        static_cast<NavigationState&>(*_context) = before;
        co_await FocusSceneAsync(before.CurrentScene, false);
        std::rethrow_exception(failure);
    }

    for (const std::string& name : leftNames.empty() ? NamesOf(GetLayerSceneId(previousLayer)) : leftNames)
        if (!Contains(names, name)) ForEachView(name, [](SceneView& view) { view.PlatformOnUnfocus(); });

    std::vector<std::string> entering, leaving;
    for (const std::string& name : names) {
        Scene* loaded = world.FindScene(name);
        if (!loaded) continue;
        if (name == scene.Name()) world.SetActiveScene(*loaded);
        if (Contains(leftNames, name)) continue;  // shared with the screen left: stays as it is
        entering.push_back(name);
        Show(name, playAnim);
    }
    for (const std::string& name : leftNames) {
        if (Contains(names, name) || IsShownOnOtherLayer(name, layer)) continue;
        leaving.push_back(name);
        if (playAnim) BeginToHide(name);
    }
    if (playAnim) co_await Delay(transitionMilliseconds);

    for (const std::string& name : leaving) Hide(name);
    block.End();
    for (const std::string& name : entering)
        ForEachView(name, [](SceneView& view) { view.PlatformOnAnimInCompleted(); });
}

Task<> ScreenNavigator::FocusSceneAsync(SceneId scene, bool isLoad) {
    _context->CurrentScene = scene;
    for (const std::string& name : NamesOf(scene)) {
        std::vector<Ref<SceneView>> views;
        ForEachView(name, [&](SceneView& view) { views.push_back(view); });
        for (const Ref<SceneView>& view : views) co_await view->PlatformOnFocus(isLoad);
        ForEachRoot(name, [](Object& root, SceneView*) {
            if (const auto* sound = root.Get<FocusSound>()) sound->Play();
        });
    }
    // A screen comes with its title and its pictures, unless these take so long that the tap would seem lost.
    for (int frame = 0; isLoad && frame < 15 && Pictures::IsLoading(); ++frame) co_await NextFrame();
    if (!ShowMenuTitle(scene, false)) ShowLowerLayerMenuTitle();
}

Task<bool> ScreenNavigator::GoBackAsync() {
    if (IsInputBlocked() || _context->LayerStack.empty()) co_return false;
    const SceneId current = _context->CurrentScene;
    auto& history = _context->LayerHistories[GetTopLayer()];
    while (!history.empty()) {
        const SceneId previous = history.back();
        history.pop_back();
        if (previous == current) continue;
        try {
            co_await NavigateAsync(previous, false);
        } catch (...) {
            _context->LayerHistories[GetTopLayer()].push_back(previous);  // for another try
            throw;
        }
        co_return true;
    }
    co_return false;
}

Task<> ScreenNavigator::BackAsync() {
    if (IsInputBlocked()) co_return;
    const bool wentBack = co_await GoBackAsync();
    // The last screen stays: behind it there is nothing.
    if (!wentBack && _context->LayerStack.size() > 1) co_await CloseLayerAsync();
}

bool ScreenNavigator::ReturnOrNavigate(SceneId scene, const std::vector<SceneId>& returnable) {
    const bool returns = std::ranges::find(returnable, GetPreviousSceneId()) != returnable.end();
    if (returns) GoBackAsync();
    else NavigateAsync(scene, false);
    return returns;
}

Task<> ScreenNavigator::CloseLayerAsync(bool playAnim, SceneId scene) {
    auto& stack = _context->LayerStack;
    if (IsInputBlocked() || _context->IsTransitionLocked || stack.empty()) co_return;
    int layer = stack.back();
    if (scene.IsNone()) {
        scene = GetLayerSceneId(layer);
        stack.pop_back();
        if (!_sceneGroups->Find(scene)) co_return;
    } else {
        const auto* group = _sceneGroups->Find(scene);
        if (!group) co_return;
        layer = group->Layer;
        const auto topmost = std::ranges::find(stack.rbegin(), stack.rend(), layer);
        if (topmost != stack.rend()) stack.erase(std::next(topmost).base());
    }
    _context->LayerScenes[layer] = SceneId::None;
    _context->LayerHistories[layer].clear();
    const ScopeGuard block = BlockInput();

    const SceneId below = stack.empty() ? SceneId::None : GetLayerSceneId();
    std::exception_ptr failure;  // of the screen below; this one closes all the same
    if (_sceneGroups->Find(below)) {
        if (Scene* loaded = World::Current().FindScene(below.Name())) World::Current().SetActiveScene(*loaded);
        try {
            co_await FocusSceneAsync(below, false);
        } catch (...) {
            failure = std::current_exception();
        }
    }
    std::vector<std::string> closing = NamesOf(scene);
    std::erase_if(closing, [&](const std::string& name) { return IsShownOnOtherLayer(name, layer); });
    if (playAnim) {
        for (const std::string& name : closing) BeginToHide(name);
        co_await Delay(transitionMilliseconds);
    }
    for (const std::string& name : closing) {
        ForEachView(name, [](SceneView& view) { view.PlatformOnUnfocus(); });
        Hide(name);
    }
    if (failure) std::rethrow_exception(failure);
}

Task<> ScreenNavigator::CloseAllLayersAsync(bool playAnim) {
    ClearAllHistories();
    while (GetTopLayer() != 0) {
        const size_t open = _context->LayerStack.size();
        co_await CloseLayerAsync(playAnim);
        if (_context->LayerStack.size() == open) co_return;  // dropped: input is blocked
    }
}

Task<> ScreenNavigator::ReplaceAllAsync(SceneId scene, std::function<void()> onShown) {
    const NavigationState before = *_context;
    const SceneId front = GetLayerSceneId();
    ClearAllHistories();
    _context->LayerScenes[GetTopLayer()] = SceneId::None;
    _context->LayerStack = {0};
    const Task<> arrival = NavigateAsync(scene, false);
    co_await Until([&] { return arrival.IsDone() || (IsCurrentScene(scene) && IsShown(scene.Name())); });
    if (arrival.HasFailed()) {
        static_cast<NavigationState&>(*_context) = before;
        co_return co_await arrival;
    }
    onShown();
    BeginToHide(front.Name());
    co_await arrival;
    ForEachRoot(front.Name(), [](Object& root, SceneView*) { root.SetActive(false); });
}

Task<> ScreenNavigator::UnloadAllScenesAsync(SceneId kept) {
    const ScopeGuard block = BlockInput();
    if (MenuTitle* bar = _context->MenuTitle.Get()) bar->Hide();
    SoundController* const sound = _context->SoundController.Get();
    if (sound) sound->StopBgm();  // fades while they go
    _context->LayerScenes.clear();
    _context->LayerStack.clear();
    for (const auto& group : _sceneGroups->SceneGroups())
        for (const std::string& name : group.Names)
            if (World::Current().FindScene(name) && !Contains(NamesOf(kept), name))
                co_await World::Current().UnloadScene(name);
    if (sound) sound->StopAllSe(true);  // nobody else would
    Device::TrimMemory();
}

// ---- The way is free

void ScreenNavigator::SetInputBlocked(bool active, InputBlockMode mode) {
    if (InputBlocker* blocker = _context->InputBlocker.Get()) blocker->SetActive(active, mode);
}

ScopeGuard ScreenNavigator::BlockInput(InputBlockMode mode) {
    const Ref<InputBlocker> blocker = _context->InputBlocker;
    if (!blocker) return {};
    blocker->SetActive(true, mode);
    return ScopeGuard([blocker, mode] {
        if (blocker) blocker->SetActive(false, mode);
    });
}

bool ScreenNavigator::IsInputBlocked() const {
    const InputBlocker* blocker = _context->InputBlocker.Get();
    return blocker && blocker->IsActive();
}

Task<> ScreenNavigator::WaitUntilInputUnblockedAsync() {
    co_await Until([this] { return !IsInputBlocked(); });
}

Camera* ScreenNavigator::GetMenuCamera() {
    const Object* tagged = _menuCamera ? nullptr : World::Current().FindByTag("MainCamera");
    if (tagged) _menuCamera = tagged->Get<Camera>();
    if (!_menuCamera) AppLog::Error("no camera carries the tag MainCamera");
    return _menuCamera.Get();
}

}  // namespace game
