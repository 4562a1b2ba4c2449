#include "game/play/screens/G91_02Model.h"

#include "game/Installer.h"
#include "game/app/ScreenContext.h"
#include "game/app/ScreenFade.h"
#include "game/sound/SoundController.h"

namespace game {

namespace {
const Installer installer([](Container& services) {
    services.Bind<LiveSessionRecord>();
    services.Bind<G91_02Model>();
    services.Bind<GameOverPresenter>();
});
}  // namespace

Task<> G91_02Model::EnterPlay() {
    co_await WaitUntilInputUnblockedAsync();
    if (!co_await TryNavigateAsync("G03_08", false)) co_return co_await OpenDialog("G03_07");
    co_await UnloadAllScenesAsync("G03_08");
    _unreached = SceneId::None;
    const bool isThere = co_await TryNavigateAsync("G91_02", true, false);
    co_await NavigateAsync("G03_08", false, false);
    if (!isThere) co_await OpenDialog("G03_07");
}

Task<> G91_02Model::BeginRehearsal() {
    const Task<bool> answer = Ask([this] { return _live->RetireAsync(); });
    co_await answer;
    _live->PlayId = 0;
}

Task<> G91_02Model::OpenDialog(SceneId dialog) {
    if (dialog == "G03_07") co_return co_await GoOnToAsync(dialog);
    co_await WaitUntilInputUnblockedAsync();
    if (co_await TryNavigateAsync(dialog, false)) co_return;
    if (dialog == "G03_04") co_await LeaveToResult();
    else co_await OpenDialog("G03_07");
}

Task<bool> G91_02Model::Ask(std::function<Task<bool>()> request) {
    if (play) StoreOutcome();
    if (_live->PlayId == 0) co_return true;
    co_return co_await request();
}

Task<> G91_02Model::Resume() {
    co_await CloseLayerAsync();
    play->Resume();
}

Task<> G91_02Model::Retry() {
    const Task<bool> answer = Ask([this] { return _live->RetryAsync(); });
    if (co_await answer) co_await EnterPlay();
}

Task<> G91_02Model::Retire() {
    const Task<bool> answer = Ask([this] { return _live->RetireAsync(); });
    if (co_await answer) co_await LeaveTo(_gameOver->GetReturnSceneId());
}

Task<> G91_02Model::RetryWhenSure() {
    if (co_await ShowCommonDialogAsync("DG03_03_01") == 1) co_await Retry();
}

Task<> G91_02Model::GiveUpWhenSure() {
    if (co_await ShowCommonDialogAsync("DG03_03_02") == 1) co_await OpenDialog("G03_05");
}

Task<bool> G91_02Model::Continue() {
    const Task<bool> answer = Ask([this] { return _live->ContinueAsync(Record().playTime); });
    if (!co_await answer) co_return false;
    GetSoundController()->PlaySe("se_continue", "se_ingame");
    co_await CloseLayerAsync();
    play->OnContinue();
    co_return true;
}

Task<> G91_02Model::LeaveTo(SceneId scene) {
    co_await WaitUntilInputUnblockedAsync();
    ScopeGuard block = BlockInput();
    if (_context->ScreenFade) co_await _context->ScreenFade->CoverWithPicture();
    co_await UnloadAllScenesAsync();
    block.End();
    const bool isThere = co_await TryNavigateAsync(scene, true, false);
    _unreached = isThere ? SceneId::None : scene;
    co_await FadeInAsync(0.5f);
    if (!isThere) co_await OpenDialog("G03_07");
}

Task<> G91_02Model::LeaveToResult() { return LeaveTo(HasResult() ? "M03_02" : Record().returnScene); }

Task<> G91_02Model::TryAgain() { return _unreached.IsNone() ? Retry() : LeaveTo(_unreached); }
Task<> G91_02Model::GiveUp() { return _unreached.IsNone() ? Retire() : LeaveTo("M01_01"); }

std::string G91_02Model::FindVoice(std::string AssetCharacterParam::*line) const {
    const auto leader = _gameOver->GetLeader();
    return leader ? (*leader).*line : "";
}

void G91_02Model::StoreOutcome() {
    LiveSessionRecord& record = Record();
    play->ScoreManager.Store(record);
    record.continueCount = play->ContinuedNum();
    record.playTime = int(play->InGamePlaySeconds * 1000);
    const InputManager& input = play->Input();
    for (const int value :
         {input.PressedNum, input.ReleasedNum, input.KeepingMilliSeconds, input.FlickedNum, int(play->AutoPlay())})
        record.gameStates.push_back(value);
}

}  // namespace game
