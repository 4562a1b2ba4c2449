#include "game/play/screens/G91_02View.h"

#include "engine/core/World.h"
#include "game/app/TapEffectManager.h"

namespace game {

Task<> G91_02View::Start() {
    model->play = _play;
    co_await model->InitializeAsync(false);
    co_await Until([this] { return _play->State() == InGameState::Idle; });
    const Task<> play = model->Record().IsOptionPreview ? BeginCalibration() : BeginPlay();
    co_await play;
}

Task<> G91_02View::BeginCalibration() {
    _hud->GetObject().SetActive(false);
    _adjustment->Setup(*_play);
    return _play->InitializeOptionPreview("stages/Adjust_Timing");
}

Task<> G91_02View::BeginPlay() {
    const LiveSessionRecord& record = model->Record();
    if (record.stageAddress.empty()) {  // opened alone
        const Task<> trial = model->PrepareTrial();
        co_await trial;
    }
    WatchPlay();
    _play->SkillParameters = record.skills;
    const Task<> skills = _play->SetupSkill();
    co_await skills;
    _hud->Setup(*_play);
    _play->ScoreManager.ApplySessionRecord(record);
    model->GetMasterUtility().BuildComboThresholds(record.musicId, int(record.gameLevel));

    const Task<bool> load = _play->SetStageData(record.stageAddress);
    if (!co_await load) co_return;
    const Task<bool> preparation = _play->StartToPlay(record.isTutorial);
    if (!co_await preparation) co_return;

    const double introductionMs = record.gameLevel == GameLevel::Level_1 ? 4500 : 2800;  // newcomers read the help
    co_await model->OpenDialog(SceneId::G03_08);
    co_await Delay(introductionMs);
    co_await model->WaitUntilInputUnblockedAsync();
    co_await model->CloseLayerAsync();
    // Nobody's song begins while he looks elsewhere.
    co_await Until([] { return World::Current().HasFocus(); });
    _play->FinishToIntroduceMusic = true;
}

void G91_02View::WatchPlay() {
    _hud->PauseClicked.Subscribe(this, [this] { _play->Pause(); });
    _play->OnPauseEvent.Subscribe(this, [this] { model->OpenDialog(SceneId::G03_03); });
    _play->OnGameOverEvent.Subscribe(this, [this] { model->OpenDialog(SceneId::G03_06); });
    _play->OnFailedToPlay.Subscribe(this, [this] { model->OpenDialog(SceneId::G03_07); });
    _play->OnGameClearEvent.Subscribe(this, [this] {
        model->StoreOutcome();
        model->OpenDialog(SceneId::G03_04);
    });
}

void G91_02View::SetTapEffects(bool shown) {
    TapEffectManager* taps = TapEffectManager::Instance();
    if (!taps) return;
    if (shown) taps->Activate();
    else taps->Deactivate();
}

void G91_02View::OnAppFocus(bool hasFocus) {
    if (!hasFocus && !model->Record().IsOptionPreview) _play->Pause();
}

}  // namespace game
