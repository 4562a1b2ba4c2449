#include "game/play/screens/G91_02Model.h"

#include "game/app/Installer.h"
#include "game/play/screens/GameOverPresenter.h"

namespace game {

namespace {
const Installer installer([](Container& services) {
    services.Bind<LiveSessionRecord>();
    services.Bind<G91_02Model>();
    services.Bind<GameOverPresenter>();
});
}  // namespace

Task<> G91_02Model::OpenDialog(SceneId dialog) {
    co_await WaitUntilInputUnblockedAsync();
    co_await NavigateAsync(dialog, false);
}

Task<bool> G91_02Model::Ask(std::function<Task<bool>()> request) {
    StoreOutcome();
    if (_live->PlayId == 0) co_return true;
    co_return co_await request();
}

Task<> G91_02Model::Resume() {
    co_await CloseLayerAsync();
    play->Resume();
}

Task<> G91_02Model::Retry() {
    const Task<bool> answer = Ask([this] { return _live->RetryAsync(); });
    if (co_await answer) co_await LeaveTo(SceneId::G91_02);
}

Task<> G91_02Model::Retire() {
    const Task<bool> answer = Ask([this] { return _live->RetireAsync(); });
    if (co_await answer) co_await OpenDialog(SceneId::G03_05);
}

Task<bool> G91_02Model::Continue() {
    const Task<bool> answer = Ask([this] { return _live->ContinueAsync(Record().playTime); });
    if (!co_await answer) co_return false;
    co_await CloseLayerAsync();
    play->OnContinue();
    co_return true;
}

Task<> G91_02Model::LeaveTo(SceneId scene) {
    co_await WaitUntilInputUnblockedAsync();
    co_await FadeOutBlackAsync(0.3f);
    co_await UnloadAllScenesAsync();
    co_await NavigateAsync(scene, true, false);
    co_await FadeInAsync(0.3f);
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
