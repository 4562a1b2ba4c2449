#include "game/menu/title/TitleModel.h"

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/app/GraphicsOption.h"
#include "game/app/ScreenContext.h"
#include "game/sound/SoundController.h"

namespace game {

namespace {
const Installer installer([](Container& services) { services.Bind<TitleModel>(); });
constexpr int openedStep = 100, nameStep = 200, downloadStep = 400;
}  // namespace

Task<bool> TitleModel::PrepareAsync() {
    // What was open went with the screens before this title.
    _window = SceneId::None;
    _context->CardMenuOpen = false;
    {
        const ScopeGuard block = BlockInput();
        co_await _notifications->InitializeAsync();
    }
    if (!co_await _session->StartAsync()) co_return false;
    if (_session->GetPlayerId() != 0) {
        _graphics->ApplyGraphicsSetting();
    } else {
        _graphics->ResetToDefaults();
        _tutorialApi->SendTutorialAnalytics(openedStep);
    }
    co_return true;
}

Task<> TitleModel::EnterAsync() {
    // The title may have stood open for hours.
    if (!co_await _session->StartAsync()) co_return;
    if (!_terms->IsTermsAccepted()) co_return co_await OpenWindow("M17_01");
    GetSoundController()->PlaySe("se_appstart", "se_title");
    co_await LogInAsync();
}

Task<> TitleModel::OpenWindow(SceneId window) {
    co_await WaitUntilInputUnblockedAsync();
    _window = window;
    co_await NavigateAsync(window);
}

Task<> TitleModel::GoOnAfterWindowAsync() {
    const SceneId window = std::exchange(_window, SceneId::None);
    if (window.IsNone()) co_return;
    co_await WaitUntilInputUnblockedAsync();
    const auto player = _player->PlayerState.Get()->player;
    if (window == "M17_01") {
        if (_terms->IsTermsAccepted()) co_await LogInAsync();
    } else if (player && player->tutorialStep >= downloadStep) {
        co_await GoOnWithFirstRunAsync();
    }
}

Task<> TitleModel::LogInAsync() {
    if (co_await _account->FinishInterruptedDeletionAsync() || !co_await _session->LoginAsync()) co_return;
    co_await _lives->FinishInterruptedLiveAsync();
    co_await _stories->PlayInterruptedStoriesAsync();
    if (!co_await _player->RefreshPlayerAsync()) co_return;
    if (_player->IsInTutorial()) co_return co_await GoOnWithFirstRunAsync();

    if (!_isMaintenanceTold && _session->Maintenance)
        _isMaintenanceTold = co_await _followUp->ShowMaintenanceNotice(*_session->Maintenance, "D01_05_05");
    co_await GoOnWithContentAsync();
}

// Where the last run has ended. Content that has gone missing meanwhile comes first.
Task<> TitleModel::GoOnWithFirstRunAsync() {
    const SceneId next = _tutorial->GetResumeScene();
    if (next == "M17_03" || next == "M17_08") {
        if (next == "M17_03") _tutorialApi->SendTutorialAnalytics(nameStep);
        co_return co_await OpenWindow(next);
    }
    if (next == "M01_06" || next == "G91_02") {
        const float megabytes = _downloads->GetTutorialDownloadSize();
        if (next == "M01_06" || megabytes > 0) {
            if (co_await AskForDownload("D17_08_01", megabytes)) co_await GoOnToAsync("M01_06");
            co_return;
        }
    }
    const bool hasCard = next != "G91_02" && next != "M17_11" && next != "M17_09";
    if (hasCard) co_return co_await GoOnWithContentAsync();
    co_await _session->LoadClientMasterAsync();
    if (next == "G91_02") co_await BeginFirstLiveAsync();
    else if (next == "M17_11") co_await GoOnToAsync(next);
    else co_await GoOnToAsync(co_await _downloads->GetDownloadSizeAsync() > 0 ? "M17_11" : next);
}

Task<> TitleModel::GoOnWithContentAsync() {
    const float megabytes = co_await _downloads->GetDownloadSizeAsync();
    if (megabytes > 0) {
        if (co_await AskForDownload("D01_01_03", megabytes)) co_await GoOnToAsync("M01_05");
        co_return;
    }
    {
        const ScopeGuard block = BlockInput(InputBlockMode::Loading);
        co_await GetClientMaster().LoadAsync();
    }
    co_await GoToMenusAsync();
}

Task<bool> TitleModel::AskForDownload(std::string dialogKey, float megabytes) {
    co_await WaitUntilInputUnblockedAsync();
    if (megabytes <= 0) co_return true;
    co_return co_await ShowCommonDialogAsync(std::move(dialogKey), {*Format("{0:F2}", megabytes)}) == 1;
}

std::string TitleModel::PlayerText() const {
    return GetText("UI_TEXT_M01_01_06", TextArguments{_session->GetPlayerId()});
}

}  // namespace game
