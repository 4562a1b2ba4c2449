// Runs one play of a stage: loads it, follows the music, takes the touches, judges the notes and tells how it ends.
//
//   _play->SkillParameters = record.skills;
//   co_await _play->SetupSkill();
//   if (!co_await _play->SetStageData(record.stageAddress)) co_return;
//   _play->FinishToIntroduceMusic = true;              // the music starts soon after
#pragma once

#include "game/play/EffectPlayer.h"
#include "game/play/InGameState.h"
#include "game/play/InputManager.h"
#include "game/play/LaneJudgeQueue.h"
#include "game/play/NoteDisplayFactory.h"
#include "game/play/ScoreManager.h"
#include "game/play/SkillEffectPlayer.h"
#include "game/play/StageRunner.h"
#include "game/sound/MusicPlayer.h"

namespace game {

class InGameController : public Component {
  public:
    static constexpr float BackToPlaySeconds = 3.8f;  // the count-down after a pause

    InGameController();
    ~InGameController();

    LifeGauge LifeManager;
    game::SkillManager SkillManager{LifeManager};
    game::ScoreManager ScoreManager{SkillManager};

    Event<> OnSongPlayedEvent;  // shortly after the last note; the music may go on
    Event<> OnGameClearEvent, OnGameOverEvent;
    Event<int> OnCountDownEvent;  // the seconds still to wait, in every frame of the count-down
    Event<> OnPauseEvent, OnBackToPlayEvent;
    Event<> OnFailedToPlay;
    Event<const MusicClock&, NoteBase&> OnEvaluatedInOptionPreviewEvent;

    // ---- Before the play
    std::vector<SkillParameter> SkillParameters;  // of the deck, the leader's first
    Task<> SetupSkill();
    // False when there is no such stage, or a wrong one: the play has failed then.
    Task<bool> SetStageData(std::string address);
    Task<bool> StartToPlay(bool isTutorial);
    void FailToPlay();  // says so once
    bool FinishToIntroduceMusic = false;
    // Plays the middle of a stage round and round; any touch is for the next note.
    Task<> InitializeOptionPreview(std::string address);

    // ---- The play
    InGameState State() const { return _playState; }
    // The callback hears the present state at once.
    void SetOnChangedInGameState(const Tracked* owner, std::function<void(const InGameState&)> callback) {
        _playState.Subscribe(owner, std::move(callback));
    }
    bool IsPossiblePause() const { return _isPossiblePause; }
    void Pause();
    void Resume();
    void OnContinue();  // after a game over

    // The touch that follows is judged at the moment that was heard when it happened, not at the last frame's.
    void HearTouch(double secondsAgo);

    void SetNoteSpeed(float speed);  // kept for the next plays
    void SetLatency(float steps);    // kept for the next plays
    float NoteArrivalSeconds = 0;    // how long notes are on their way

    const MusicClock& Clock() const { return _musicPlayer->clock; }
    float CurrentSeconds() const { return Clock().GetSeconds(); }
    float CurrentBeats() const { return Clock().currentBeat; }
    // For effects that are to sound in the song's present key.
    float EffectSpeed() const {
        return _stageData && _stageData->music ? _stageData->music->EffectSpeed(CurrentBeats()) : 1;
    }
    const TempoMap& CurrentTempoMap() const { return Clock().tempoMap; }
    Observable<float> CurrentBpm;
    float InGamePlaySeconds = 0;  // without pauses
    bool IsSongPlayed() const { return _isSongPlayed; }
    int ContinuedNum() const { return _continuedNum; }
    std::int64_t GetMusicLength();
    bool IsMusicPlaying() const { return _musicPlayer->GetPlayerState() == MusicPlayerState::Playing; }
    float HoldPointIntervalBeat() const { return _stageData->_holdPointIntervalBeat; }
    const StageData& Stage() const { return *_stageData; }  // once it is loaded

    const InGameParameter& Parameter() const { return InGameParameter::Shipped(); }
    NoteInstanceManager& NoteManager() { return *_notes; }
    void ShowNote(NoteBase& note, const MusicClock& clock) { _displays->CreateNoteDisplay(note, clock); }
    InputManager& Input() { return *_inputManager; }
    int LaneNum() const { return StageData::LaneNum; }
    float LaneWidth() const { return _laneWidth; }
    bool AutoPlay() const { return _autoPlay; }

    // ---- For development
    bool IsInvincible = false;
    void SwitchInvincible() { IsInvincible = !IsInvincible; }
    bool IsActiveObjectPool = true;  // off: every note is made anew
    // Moves the running song, which stands still meanwhile, to a share of its length.
    void OnBeginSeek(float position);
    void OnSeeking(float position);
    void OnEndSeek(float position);
    // End the running song at once as cleared: as it stands, as if every note had been met, with another outcome.
    void CallGameClear();
    void CallGameClearAllPerfect();
    void CallConditionalGameClear(int score, int combo, int maxCombo, int perfect, int great, int good, int bad,
                                  int miss);
    Observable<bool> IsActiveDebugUIs;
    void AddDebugUIs(Object* object);

    FIELDS(InGameController, (), _laneWidth, _evaluateTargetType, _autoPlay)

  protected:
    void Wake() override;
    Task<> Start() override;
    void Update() override;

  private:
    // Set-up
    Task<bool> PrepareMusicAndEffects();

    // One frame of each state
    void UpdateReadyToPlay();
    void UpdatePreparation();
    void UpdatePlay();
    void FollowMusic(double secondsAgo);
    void UpdateBackToPlay();
    void UpdateOptionPreview();

    void NoticeSongPlayed(bool isMusicOver);
    void EndPlay();
    void PlayFromHere();
    void Freeze(bool hasFailed);
    void CountDownToPlay();
    void SetBackToPlayCount(float seconds);
    void HandleLifeZero();
    float CalculateBpm() const;

    // Touches
    void OnPressed(float x);
    void OnMoved(float x);
    template <class Touch>
    void OfferToAll(Touch touch);
    template <class Visit>
    void VisitHoldingNotes(Visit visit);

    // Notes
    void RegisterNote(NoteBase& note);
    void UpdateLaneJudges();
    void CheckNoteTimeout(NoteBase& note);
    void OnNoteJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing);
    void OnNoteFinished(NoteBase& note);

    // The calibration
    void LoopPreviewMusic();
    void RegisterPreviewNote(NoteBase& note);
    void OnPreviewPressed();
    void OnPreviewNoteJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing);

    float _laneWidth = 2.55f;  // in the scene's units
    EvaluateTargetType _evaluateTargetType = EvaluateTargetType::Frontmost;
    bool _autoPlay = false;  // the calibration judges its notes itself

    // Found on this object or below it.
    Ref<MusicPlayer> _musicPlayer;
    Ref<InputManager> _inputManager;
    Ref<NoteDisplayFactory> _displays;
    Ref<EffectPlayer> _effects;
    Ref<SkillEffectPlayer> _skillEffects;

    Observable<InGameState> _playState{InGameState::Initializing};
    InGameState _stateBeforePause = InGameState::Initializing;
    bool _isPossiblePause = false;
    bool _takesTouches = false;
    float _startDelaySeconds = 0;
    float _backToPlayCount = 0;
    float _lifeKeepSeconds = 0;  // no damage meanwhile
    float _restSeconds = 0;      // since the last note
    bool _isSongPlayed = false;
    int _continuedNum = 0;
    std::int64_t _musicLengthMs = 0;

    std::shared_ptr<const StageData> _stageData;
    std::unique_ptr<NoteInstanceManager> _notes;
    std::unique_ptr<StageRunner> _stageRunner;
    std::vector<LaneJudgeQueue> _laneJudgeQueues;
    std::vector<NoteBase*> _candidateNotes;  // whom a press is offered to; in the calibration, notes to come
    std::vector<HoldNote*> _holdingNotes;    // holds that have begun
    float _previewLastSeconds = 0;
    std::vector<Ref<Object>> _debugUIs;
};

}  // namespace game
