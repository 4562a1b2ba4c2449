#include "game/menu/title/TitleModel.h"

#include "engine/core/World.h"
#include "game/app/GraphicsOption.h"
#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TitleModel>(); });

Task<bool> TitleModel::PrepareAsync() {
    {
        ScopeGuard block = BlockInput();
        co_await _notifications->InitializeAsync();
    }
    if (!co_await _session->StartAsync()) co_return false;
    if (_session->GetPlayerId() != 0) _graphics->ApplyGraphicsSetting();
    else _graphics->ResetToDefaults();
    co_return true;
}

Task<bool> TitleModel::EnterAsync() {
    // The title may have stood open for hours.
    if (!co_await _session->StartAsync()) co_return false;
    if (!co_await _session->LoginAsync()) co_return false;
    if (!co_await _player->RefreshPlayerAsync()) co_return false;
    co_return co_await LoadContentAsync();
}

Task<bool> TitleModel::LoadContentAsync() {
    const float megabytes = co_await _downloads->GetDownloadSizeAsync();
    if (megabytes > 0) {
        if (co_await ShowCommonDialogAsync("D01_01_03", {*Format("{0:F2}", megabytes)}) != 1) co_return false;
        co_return co_await _downloads->DownloadUpdatesAsync(DownloadProgress);
    }
    ScopeGuard block = BlockInput(InputBlockMode::Loading);
    co_await GetClientMaster().LoadAsync();
    co_return true;
}

std::string TitleModel::PlayerText() const {
    if (const auto player = _player->PlayerState.Get()->player) return player->name;
    const uint64_t id = _session->GetPlayerId();
    return id == 0 ? "" : GetText("UI_TEXT_M01_01_06", TextArguments{id});
}

Task<> TitleModel::AskToQuit() {
    if (IsInputBlocked() || IsDialogShowing()) co_return;
    if (co_await ShowCommonDialogAsync("D01_01_08") == 1) World::Current().Quit();
}

}  // namespace game
