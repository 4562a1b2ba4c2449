#include "game/menu/title/TitleModel.h"

#include "engine/core/World.h"
#include "game/app/GraphicsOption.h"
#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TitleModel>(); });

Task<bool> TitleModel::PrepareAsync() {
    {
        ScopeGuard block = BlockInput();
        const Task<> permission = _notifications->InitializeAsync();
        co_await permission;
    }
    const Task<bool> start = _session->StartAsync();
    if (!co_await start) co_return false;
    if (_session->GetPlayerId() != 0) _graphics->ApplyGraphicsSetting();
    else _graphics->ResetToDefaults();
    co_return true;
}

Task<bool> TitleModel::EnterAsync() {
    // The title may have stood open for hours.
    const Task<bool> start = _session->StartAsync();
    if (!co_await start) co_return false;
    const Task<bool> login = _session->LoginAsync();
    if (!co_await login) co_return false;
    const Task<bool> refresh = _player->RefreshPlayerAsync();
    if (!co_await refresh) co_return false;
    const Task<bool> content = LoadContentAsync();
    co_return co_await content;
}

// The first songs need no more than the tutorial's content.
Task<bool> TitleModel::LoadContentAsync() {
    if (_downloads->GetTutorialDownloadSize() > 0) {
        const Task<bool> download = _downloads->DownloadUpdatesAsync(DownloadProgress);
        co_return co_await download;
    }
    ScopeGuard block = BlockInput(InputBlockMode::Loading);
    const Task<> tables = GetClientMaster().LoadAsync();
    co_await tables;
    co_return true;
}

std::string TitleModel::PlayerText() const {
    if (const auto player = _player->PlayerState.Get()->player) return player->name;
    const uint64_t id = _session->GetPlayerId();
    return id == 0 ? "" : GetText("UI_TEXT_M01_01_06", TextArguments{id});
}

Task<> TitleModel::AskToQuit() {
    if (IsInputBlocked() || IsDialogShowing()) co_return;
    const Task<int> question = ShowCommonDialogAsync("D01_01_08");
    if (co_await question == 1) World::Current().Quit();
}

}  // namespace game
