#include "game/play/screens/G91_02View.h"

#include "engine/core/World.h"
#include "game/app/TapEffectManager.h"
#include "game/play/debug/InGameDebugView.h"

namespace game {

Task<> G91_02View::Start() {
    _model->play = _play;
    co_await _model->InitializeAsync(false);
    co_await Until([this] { return _play->State() == InGameState::Idle; });
    try {
        co_await (_model->Record().IsOptionPreview ? BeginCalibration() : BeginPlay());
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        _play->FailToPlay();  // nobody waits before a stage on which nothing begins
        throw;
    }
}

Task<> G91_02View::BeginCalibration() {
    _hud->GetObject().SetActive(false);
    _play->OnFailedToPlay.Subscribe(this, [this] { _model->ShowCommonDialogAsync("D20_04_01"); });
    _adjustment->Setup(*_play);
    return _play->InitializeOptionPreview("stages/Adjust_Timing");
}

Task<> G91_02View::BeginPlay() {
    const LiveSessionRecord& record = _model->Record();
    WatchPlay();
    if (_model->isRehearsal) co_await Rehearse();
    _play->SkillParameters = record.skills;
    co_await _play->SetupSkill();
    _hud->Setup(*_play);
    _sounds->Setup(*_play);
    _play->ScoreManager.ApplySessionRecord(record);
    _model->GetMasterUtility().BuildComboThresholds(record.musicId, GameUtility::GetGameLevelIndex(record.gameLevel));

    if (!co_await _play->SetStageData(record.stageAddress)) co_return;
    if (!co_await _play->StartToPlay(record.isTutorial)) co_return;
    co_await IntroduceSong();
    // Nobody's song begins while he looks elsewhere.
    co_await Until([] { return World::Current().HasFocus(); });
    _play->FinishToIntroduceMusic = true;
}

// The panels come first: there the chart is chosen.
Task<> G91_02View::Rehearse() {
    co_await _model->BeginRehearsal();
    co_await _model->WaitUntilInputUnblockedAsync();
    if (_model->IsCurrentScene("G03_08")) co_await _model->CloseLayerAsync();
    InGameDebugView& panels = InGameDebugView::Open(*_play);
    _play->IsActiveDebugUIs = true;
    co_await Until([this] { return _isChartChosen; }, DestroyToken());
    _play->IsActiveDebugUIs = false;
    panels.SetVisible(false);
}

// The song's card stays long enough to be read, however quickly the stage is ready.
Task<> G91_02View::IntroduceSong() {
    co_await _model->WaitUntilInputUnblockedAsync();
    if (_model->GetCurrentSceneId() != "G03_08") co_await _model->OpenDialog("G03_08");  // opened alone
    co_await ShowHowToPlay();
    SoundController& sound = *_model->GetSoundController();
    sound.StopAllVoice();  // the artist may still speak of the play before
    sound.PlayVoice(_model->FindVoice(&AssetCharacterParam::livestart_voice_id));
    const int reading = _model->Record().gameLevel == GameLevel::Level_1 ? 3500 : 1800;  // newcomers read the help
    co_await Delay(reading, DestroyToken());
    co_await Until([this] { return _model->CanInput(); }, DestroyToken());
    sound.PlaySe("se_start", "se_ingame");
    sound.PlaySe("se_audiences", "se_outgame");
    co_await _model->CloseLayerAsync();
}

// In the first live, and later when a level brings something new.
Task<> G91_02View::ShowHowToPlay() {
    const LiveSessionRecord& record = _model->Record();
    const std::string movies = "TG03_08_0" + std::to_string(GameUtility::GetGameLevelIndex(record.gameLevel) + 1);
    const bool isNew = record.isTutorial
                           ? !_guides->IsSeen(movies)
                           : record.gameLevel != GameLevel::Level_1 && _guides->ShouldShowSpotTutorial(movies);
    if (!isNew) co_return;
    co_await _guides->ShowTutorialMovies(movies);
    co_await Until([this] { return _model->IsCurrentScene("G03_08") && _model->CanInput(); }, DestroyToken());
}

void G91_02View::WatchPlay() {
    _hud->PauseClicked.Subscribe(this, [this] { _play->Pause(); });
    _play->OnPauseEvent.Subscribe(this, [this] { _model->OpenDialog("G03_03"); });
    _play->OnGameOverEvent.Subscribe(this, [this] { ShowGameOver(); });
    _play->OnFailedToPlay.Subscribe(this, [this] { _model->OpenDialog("G03_07"); });
    _play->OnSongPlayedEvent.Subscribe(this, [this] {
        _model->StoreOutcome();
        const LiveSessionRecord& record = _model->Record();
        _celebrating =
            _celebration->Show(record, _play->EffectSpeed(),
                               _model->FindVoice(record.IsFullCombo() ? &AssetCharacterParam::fullcombo_voice_id
                                                                      : &AssetCharacterParam::stageclear_voice_id));
    });
    _play->OnGameClearEvent.Subscribe(this, [this] { ShowResult(); });
}

// The words come when the music has sunk.
Task<> G91_02View::ShowGameOver() {
    co_await Delay(1400, DestroyToken());
    _model->GetSoundController()->PlaySe("se_gameover", "se_ingame", _play->EffectSpeed());
    co_await _model->OpenDialog("G03_06");
}

Task<> G91_02View::ShowResult() {
    _model->StoreOutcome();
    _model->KeepCleared();
    co_await _celebrating;
    const Ref<Celebration> celebration = _celebration;  // gone with this screen when there is no card to show
    co_await _model->OpenDialog("G03_04");
    if (celebration) celebration->GetObject().SetActive(false);
}

void G91_02View::SetTapEffects(bool shown) {
    TapEffectManager* taps = TapEffectManager::Instance();
    if (!taps) return;
    if (shown) taps->Activate();
    else taps->Deactivate();
}

void G91_02View::OnAppFocus(bool hasFocus) {
    if (!hasFocus && !_model->Record().IsOptionPreview) _play->Pause();
}

}  // namespace game
