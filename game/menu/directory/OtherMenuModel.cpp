#include "game/menu/directory/OtherMenuModel.h"

#include "game/app/Installer.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<OtherMenuModel>(); });

Task<> OtherMenuModel::JumpAsync(SceneId screen, bool keepsMusic) {
    SkipHomeRefresh();
    if (GetLayerSceneId(GetLayerBelowTop()) == screen) {
        _context->CardMenuOpen = false;
        co_return co_await CloseLayerAsync();
    }
    co_await CloseAllLayersAsync(false);
    _context->CardMenuOpen = false;
    if (!keepsMusic) PlayHomeMusic();
    co_await NavigateAsync(screen, false);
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
