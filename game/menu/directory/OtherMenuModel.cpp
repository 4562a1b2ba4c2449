#include "game/menu/directory/OtherMenuModel.h"

#include "engine/core/World.h"
#include "game/app/Installer.h"
#include "game/app/SceneView.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<OtherMenuModel>(); });

static SceneView* ViewOf(const SceneId& screen) {
    const Scene* scene = World::Current().FindScene(screen.Name());
    return scene && !scene->Roots().empty() ? scene->Roots().front()->Get<SceneView>() : nullptr;
}

static bool IsShown(const SceneId& screen) {
    const SceneView* view = ViewOf(screen);
    return view && view->GetObject().IsActive();
}

Task<> OtherMenuModel::JumpAsync(SceneId screen, bool keepsMusic) {
    if (!CanInput()) co_return;
    if (GetLayerSceneId(GetLayerBelowTop()) == screen) {
        SkipHomeRefresh();
        _context->CardMenuOpen = false;
        co_return co_await CloseLayerAsync();
    }
    // This menu hides the change of pages below it, and leaves once the new one shows. If that can't, all stays.
    const NavigationState before = *_context;
    const SceneId menu = GetLayerSceneId();
    ClearAllHistories();
    _context->LayerScenes[GetTopLayer()] = SceneId::None;
    _context->LayerStack = {0};
    const Task<> arrival = NavigateAsync(screen, false);
    co_await Until([&] { return arrival.IsDone() || (IsCurrentScene(screen) && IsShown(screen)); });
    if (arrival.HasFailed()) {
        static_cast<NavigationState&>(*_context) = before;
        co_return co_await arrival;
    }
    _context->CardMenuOpen = false;
    if (!keepsMusic) PlayHomeMusic();
    if (SceneView* view = ViewOf(menu)) view->PlatformPlayAnim("Out1");
    co_await arrival;
    if (SceneView* view = ViewOf(menu)) view->GetObject().SetActive(false);
}

Task<> OtherMenuModel::OpenExchangeAsync() {
    SkipHomeRefresh();
    co_await CloseLayerAsync();
    PlayHomeMusic();
    co_await NavigateAsync(SceneId::M13_01, false);
}

Task<> OtherMenuModel::ReturnToTitleAsync() {
    if (co_await ShowCommonDialogAsync("D16_01_01") != 1) co_return;
    co_await FadeOutBlackAsync(0.5f);
    co_await UnloadAllScenesAsync();
    co_await WaitUntilInputUnblockedAsync();  // else the screen would stay black
    co_await NavigateAsync(SceneId::M01_01, false);
}

void OtherMenuModel::Return() {
    SkipHomeRefresh();
    BackAsync();
}

void OtherMenuModel::PlayHomeMusic() { GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1); }

void OtherMenuModel::SkipHomeRefresh() {
    if (GetLayerSceneId(0) == SceneId::M02_01) _context->SkipHomeRefreshOnce = true;
}

}  // namespace game
