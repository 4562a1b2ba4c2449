#include "game/menu/directory/OtherMenuModel.h"

#include "game/Installer.h"
#include "game/app/ScreenContext.h"
#include "game/menu/parts/HomeVisit.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<OtherMenuModel>(); });

Task<> OtherMenuModel::JumpAsync(SceneId screen, bool keepsMusic) {
    if (!CanInput()) co_return;
    if (GetLayerSceneId(GetLayerBelowTop()) == screen) {
        SkipHomeRefresh();
        _context->CardMenuOpen = false;
        co_return co_await CloseLayerAsync();
    }
    co_await ReplaceAllAsync(screen, [=, this] {
        _context->CardMenuOpen = false;
        if (!keepsMusic) PlayHomeMusic();
    });
}

Task<> OtherMenuModel::OpenExchangeAsync() {
    PlayHomeMusic();
    co_await NavigateAsync("M13_01", false);
}

Task<> OtherMenuModel::ReturnToTitleAsync() {
    if (co_await ShowCommonDialogAsync("D16_01_01") != 1) co_return;
    co_await StartOverAtAsync("M01_01");
}

void OtherMenuModel::Return() {
    SkipHomeRefresh();
    BackAsync();
}

void OtherMenuModel::PlayHomeMusic() { GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1); }

void OtherMenuModel::SkipHomeRefresh() {
    if (GetLayerSceneId(0) == "M02_01") _shared->Of<HomeVisit>().skipsRequest = true;
}

}  // namespace game
