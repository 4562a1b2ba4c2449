#include "game/play/InGameController.h"

#include "engine/core/World.h"
#include "game/AppLog.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

namespace {

constexpr float previewLoopStartBeat = 2;
constexpr float previewLoopEndBeat = 10;
constexpr float restBeforeApplause = 0.5f;

float FrameSeconds() { return World::Current().time.delta; }

// A play without somebody to show it gets the one that shows nothing.
template <class T>
Ref<T> FindBelow(Object& object) {
    const auto found = object.GetInChildren<T>(true);
    if (!found.empty()) return found.front();
    if constexpr (std::is_abstract_v<T>) throw std::runtime_error(object.name + ": a play needs a music player");
    else return object.Add<T>();
}

}  // namespace

InGameController::InGameController() = default;
InGameController::~InGameController() = default;

void InGameController::Wake() {
    _musicPlayer = FindBelow<MusicPlayer>(GetObject());
    _inputManager = FindBelow<InputManager>(GetObject());
    _displays = FindBelow<NoteDisplayFactory>(GetObject());
    _effects = FindBelow<EffectPlayer>(GetObject());
    _skillEffects = FindBelow<SkillEffectPlayer>(GetObject());
    _notes = std::make_unique<NoteInstanceManager>(*this);
    for (int lane = 0; lane < StageData::LaneNum; ++lane) _laneJudgeQueues.emplace_back(_evaluateTargetType);
    _candidateNotes.reserve(64);
    _holdingNotes.reserve(64);
}

Task<> InGameController::Start() {
    _startDelaySeconds = Parameter()._timeUntilInGameStarts;
    SetNoteSpeed(Parameter().GetNoteSpeed());
    SetLatency(Parameter().GetLatency());
    LifeManager.InitialLife = Parameter()._lifeInitialValue;
    LifeManager.MaxLife = Parameter()._lifeMaxValue;
    LifeManager.Refill();
    LifeManager.OnLifeZero.Subscribe(this, [this] { HandleLifeZero(); });
    SkillManager.OnSkillActivated.Subscribe(
        this, [this](SkillEffect& skill, int slot) { _skillEffects->PlayEffect(skill, slot); });

    Input().OnPressedEvent.Subscribe(this, [this](float x) { OnPressed(x); });
    Input().OnMovedEvent.Subscribe(this, [this](float x) { OnMoved(x); });
    Input().OnKeepingEvent.Subscribe(this,
                                     [this](float x) { OfferToAll([&](NoteBase& note) { note.OnKeep(x, Clock()); }); });
    Input().OnReleasedEvent.Subscribe(
        this, [this](float x) { OfferToAll([&](NoteBase& note) { note.OnRelease(x, Clock()); }); });
    Input().OnFlickedEvent.Subscribe(
        this, [this](float x) { OfferToAll([&](NoteBase& note) { note.OnFlick(x, Clock()); }); });

    IsActiveDebugUIs.SubscribeChanges(this, [this](bool isActive) {
        for (const Ref<Object>& object : _debugUIs)
            if (object) object->SetActive(isActive);
    });
    _playState = InGameState::Idle;
    co_return;
}

void InGameController::Update() {
    switch (State()) {
        case InGameState::ReadyToPlay: return UpdateReadyToPlay();
        case InGameState::Preparation: return UpdatePreparation();
        case InGameState::Play: return UpdatePlay();
        case InGameState::BackToPlay: return UpdateBackToPlay();
        case InGameState::OptionPreview: return UpdateOptionPreview();
        case InGameState::PlayEnd: _playState = InGameState::GameClear; return OnGameClearEvent();
        case InGameState::PlayFail: _playState = InGameState::GameOver; return OnGameOverEvent();
        default: return;
    }
}

// ---- Set-up

void InGameController::FailToPlay() {
    if (State() == InGameState::FailedToPlay) return;
    _isPossiblePause = false;
    OnFailedToPlay();
    _playState = InGameState::FailedToPlay;
}

Task<> InGameController::SetupSkill() {
    for (const SkillParameter& parameter : SkillParameters) SkillManager.AddSkill(parameter);
    co_await NextFrame();
    co_await _skillEffects->Initialize(SkillParameters, Parameter());
}

Task<bool> InGameController::SetStageData(std::string address) {
    if (State() != InGameState::Idle) co_return false;
    try {
        _stageData = StageData::Load(address);
        co_return true;
    } catch (const std::exception& error) {
        AppLog::Error(error.what(), "; the play can't start");
    }
    FailToPlay();
    co_return false;
}

Task<bool> InGameController::PrepareMusicAndEffects() {
    Task<bool> music;
    const bool hasMusic = _stageData && _stageData->music;
    if (hasMusic) music = _musicPlayer->Initialize(*_stageData->music);
    if (!hasMusic || !co_await music) {
        FailToPlay();
        co_return false;
    }
    co_await _effects->Initialize();
    _stageRunner = std::make_unique<StageRunner>(*_stageData, *_notes, SkillManager);
    co_return true;
}

Task<bool> InGameController::StartToPlay(bool isTutorial) {
    if (State() == InGameState::FailedToPlay) co_return false;
    if (isTutorial) LifeManager.IsActive = SkillManager.IsActive = false;  // nobody fails it
    _playState = InGameState::Loading;
    if (!co_await PrepareMusicAndEffects()) co_return false;
    _notes->OnCreatedNoteEvent.Add<&InGameController::RegisterNote>(this);
    ScoreManager.Setup(*_stageData);
    LifeManager.Refill();
    _playState = InGameState::ReadyToPlay;
    co_return true;
}

void InGameController::SetNoteSpeed(float speed) {
    const InGameParameter& tuning = Parameter();
    speed = speed >= tuning.MinNoteSpeed ? std::min(speed, tuning.MaxNoteSpeed) : tuning.MinNoteSpeed;
    PlayerPrefsKeys::SetFloat(PlayerPrefsKeys::INGAME_NOTESPEED, speed, true);
    NoteArrivalSeconds = tuning.GetNoteArrivalSeconds(speed, NoteArrivalSeconds);
}

void InGameController::SetLatency(float steps) {
    const float limit = Parameter().NoteLatencyLimitAbs;
    steps = steps >= -limit ? std::min(steps, limit) : -limit;
    PlayerPrefsKeys::SetFloat(PlayerPrefsKeys::INGAME_LATENCY, steps, true);
    _musicPlayer->clock.latencyMs = int(steps * Parameter()._milliSecondsPerLatencyValue);
}

std::int64_t InGameController::GetMusicLength() {
    if (_musicLengthMs < 1) _musicLengthMs = _musicPlayer->GetLength();
    return _musicLengthMs;
}

// ---- The play, frame by frame

void InGameController::UpdateReadyToPlay() {
    if (!FinishToIntroduceMusic) return;
    _isPossiblePause = true;
    if (_startDelaySeconds > 0) {
        _startDelaySeconds -= FrameSeconds();
        return;
    }
    _takesTouches = true;
    _musicPlayer->Play();
    _stageRunner->Tick(Clock());
    InGamePlaySeconds = 0;
    _playState = InGameState::Preparation;
}

void InGameController::UpdatePreparation() {
    const MusicPlayerState music = _musicPlayer->GetPlayerState();
    if (music == MusicPlayerState::Error) return FailToPlay();
    if (music != MusicPlayerState::Playing && music != MusicPlayerState::PlayEnd) return;
    CurrentBpm = CalculateBpm();
    if (CurrentBpm == 0) return FailToPlay();
    _playState = InGameState::Play;
}

// Goes on to the moment that was heard so long ago. The music doesn't wait for a long frame: it is gone through in
// steps, so that what comes in it is judged as in short ones.
void InGameController::FollowMusic(double secondsAgo) {
    constexpr float longestStep = 0.005f;
    MusicClock& clock = _musicPlayer->clock;
    const float before = clock.rawSeconds;
    _musicPlayer->UpdateMusicTime();
    const float moment = clock.rawSeconds - float(secondsAgo);
    clock.rawSeconds = std::min(before, moment);
    do {
        clock.rawSeconds = std::min(clock.rawSeconds + longestStep, moment);
        clock.UpdateBeat();
        _stageRunner->Tick(clock);
        SkillManager.Tick(clock.GetSeconds());
        Input().KeepFingers();
        UpdateLaneJudges();
    } while (State() == InGameState::Play && clock.rawSeconds < moment);
}

void InGameController::UpdatePlay() {
    FollowMusic(0);
    if (State() != InGameState::Play) return;  // the last life is gone, even if the music ends now

    CurrentBpm = CalculateBpm();
    InGamePlaySeconds += FrameSeconds();
    if (_lifeKeepSeconds > 0) _lifeKeepSeconds -= FrameSeconds();
    const bool isMusicOver = _musicPlayer->GetPlayerState() == MusicPlayerState::PlayEnd;
    NoticeSongPlayed(isMusicOver);
    if (isMusicOver) EndPlay();
}

void InGameController::EndPlay() {
    _takesTouches = _isPossiblePause = false;
    _playState = InGameState::PlayEnd;
}

// Applause doesn't wait until the recording has faded away.
void InGameController::NoticeSongPlayed(bool isMusicOver) {
    if (_stageRunner->IsOver() && _notes->Notes().empty()) _restSeconds += FrameSeconds();
    if (_restSeconds < restBeforeApplause && !isMusicOver) return;
    if (!std::exchange(_isSongPlayed, true)) OnSongPlayedEvent();
}

float InGameController::CalculateBpm() const {
    const float beat = std::floor(CurrentBeats());
    const float seconds = CurrentTempoMap().BeatToSeconds(beat + 1) - CurrentTempoMap().BeatToSeconds(beat);
    return seconds <= 0 ? 0 : float(std::round(double(60 / seconds) * 100) / 100);
}

void InGameController::Pause() {
    if (!_isPossiblePause) return;
    if (State() == InGameState::Seek) PlayFromHere();
    _isPossiblePause = false;
    Freeze(false);
    _playState = InGameState::Pause;
    OnPauseEvent();
}

// Everything stands still until CountDownToPlay. A pause during the count-down goes back to where it was before.
void InGameController::Freeze(bool hasFailed) {
    if (State() == InGameState::BackToPlay) SetBackToPlayCount(0);
    else _stateBeforePause = State();
    _takesTouches = false;
    if (hasFailed) _musicPlayer->BreakOff();
    else if (_stateBeforePause != InGameState::ReadyToPlay) _musicPlayer->Pause();
    _effects->Pause();
    _skillEffects->Pause();
}

void InGameController::Resume() {
    if (State() == InGameState::Pause) CountDownToPlay();
}

void InGameController::OnContinue() {
    if (State() != InGameState::GameOver) return;
    ++_continuedNum;
    LifeManager.Refill();
    _lifeKeepSeconds = Parameter()._timeKeepingLifeAfterContinue;
    CountDownToPlay();
}

void InGameController::CountDownToPlay() {
    _isPossiblePause = true;
    _playState = InGameState::BackToPlay;
    SetBackToPlayCount(BackToPlaySeconds);
}

void InGameController::SetBackToPlayCount(float seconds) {
    _backToPlayCount = seconds;
    OnCountDownEvent(int(std::ceil(seconds)));
}

void InGameController::UpdateBackToPlay() {
    if (!World::Current().HasFocus()) return;  // the player may have left before it began
    SetBackToPlayCount(_backToPlayCount - FrameSeconds());
    if (_backToPlayCount > 0) return;
    if (_stateBeforePause != InGameState::ReadyToPlay) {  // there the music has not begun
        _takesTouches = true;
        _musicPlayer->Resume();
    }
    _effects->Resume();
    _skillEffects->Resume();
    OnBackToPlayEvent();
    _playState = _stateBeforePause;
}

void InGameController::HandleLifeZero() {
    if (State() != InGameState::Play) return;
    _isPossiblePause = false;
    Freeze(true);
    _playState = InGameState::PlayFail;
}

// ---- For development

void InGameController::AddDebugUIs(Object* object) {
    if (!object) return;
    object->SetActive(IsActiveDebugUIs);
    _debugUIs.push_back(object);
}

void InGameController::OnBeginSeek(float position) {
    if (State() != InGameState::Play || _isSongPlayed) return;
    _musicPlayer->Pause();
    _takesTouches = false;
    _playState = InGameState::Seek;
    OnSeeking(position);
}

void InGameController::OnSeeking(float position) {
    if (State() != InGameState::Seek) return;
    MusicClock& clock = _musicPlayer->clock;
    clock.rawSeconds += position * float(GetMusicLength()) / 1000 - clock.GetSeconds();
    clock.UpdateBeat();
    _notes->DestroyAllNotes();
    _stageRunner->Seek(clock);
    SkillManager.Tick(std::numeric_limits<float>::max());  // their time lies elsewhere in the song
}

void InGameController::OnEndSeek(float position) {
    if (State() != InGameState::Seek) return;
    OnSeeking(position);
    PlayFromHere();
}

void InGameController::PlayFromHere() {
    _takesTouches = true;
    _musicPlayer->Play(std::max<std::int64_t>(Clock().GetRawMilliseconds(), 0));
    _playState = InGameState::Preparation;
}

void InGameController::CallGameClear() {
    if (State() != InGameState::Play && State() != InGameState::Seek) return;
    _musicPlayer->Stop();
    EndPlay();
    if (!std::exchange(_isSongPlayed, true)) OnSongPlayedEvent();
}

void InGameController::CallGameClearAllPerfect() {
    if (State() != InGameState::Play && State() != InGameState::Seek) return;
    ScoreManager.SetAllPerfect();
    CallGameClear();
}

void InGameController::CallConditionalGameClear(int score, int combo, int maxCombo, int perfect, int great, int good,
                                                int bad, int miss) {
    if (State() != InGameState::Play && State() != InGameState::Seek) return;
    ScoreManager.SetOutcome(score, combo, maxCombo, {perfect, great, good, bad, miss});
    CallGameClear();
}

// ---- Touches

void InGameController::HearTouch(double secondsAgo) {
    if (State() == InGameState::Play) return FollowMusic(secondsAgo);
    if (State() != InGameState::OptionPreview) return;
    LoopPreviewMusic();
    _musicPlayer->clock.rawSeconds -= float(secondsAgo);
    _musicPlayer->clock.UpdateBeat();
}

template <class Visit>
void InGameController::VisitHoldingNotes(Visit visit) {
    for (size_t i = 0; _takesTouches && i < _holdingNotes.size();) {
        NoteBase* note = _holdingNotes[i];
        visit(*note);
        if (i < _holdingNotes.size() && _holdingNotes[i] == note) ++i;  // else it has finished and left
    }
}

template <class Touch>
void InGameController::OfferToAll(Touch touch) {
    for (LaneJudgeQueue& queue : _laneJudgeQueues)
        if (_takesTouches && queue.Target()) touch(*queue.Target());
    VisitHoldingNotes(touch);
}

// The earliest note gets the press first, then the nearest one, then the widest.
void InGameController::OnPressed(float x) {
    if (State() == InGameState::OptionPreview) return OnPreviewPressed();
    if (!_takesTouches) return;

    _candidateNotes.clear();
    for (LaneJudgeQueue& queue : _laneJudgeQueues) {
        queue.UpdateTarget(Clock());
        if (queue.Target()) _candidateNotes.push_back(queue.Target());
    }
    const float laneCenter = std::floor(x) + 0.5f;
    const auto distance = [&](const NoteBase* note) { return std::abs(laneCenter - note->Lane().Center()); };
    const auto comesBefore = [&](const NoteBase* note, const NoteBase* other) {
        if (note->Beat() != other->Beat()) return note->Beat() < other->Beat();
        const float nearer = distance(other) - distance(note);
        return nearer * 10 >= 1 || (nearer >= 0 && note->Lane().Length() > other->Lane().Length());
    };
    bool isTaken = false;
    while (!isTaken && !_candidateNotes.empty()) {
        auto first = _candidateNotes.begin();
        for (auto other = first; other != _candidateNotes.end(); ++other)
            if (comesBefore(*other, *first)) first = other;
        NoteBase* note = *first;
        _candidateNotes.erase(first);
        isTaken = note->OnPress(x, Clock());
    }
    if (!isTaken && std::ranges::none_of(_holdingNotes, &HoldNote::IsHolding)) _effects->CreateEmptyTapEffect();
}

void InGameController::OnMoved(float x) {
    if (!_takesTouches) return;
    if (std::ranges::none_of(_holdingNotes, [x](const HoldNote* hold) { return hold->Lane().Contains(x); }))
        _effects->CreateEmptyTapEffect();
}

// ---- Notes

void InGameController::RegisterNote(NoteBase& note) {
    _laneJudgeQueues[int(note.Lane().LeftSide())].Insert(note);
    note.Judged.Add<&InGameController::OnNoteJudged>(this);
    note.Finished.Add<&InGameController::OnNoteFinished>(this);
    ScoreManager.RegisterNote(note);
}

void InGameController::UpdateLaneJudges() {
    for (LaneJudgeQueue& queue : _laneJudgeQueues) queue.UpdateTarget(Clock());
    for (LaneJudgeQueue& queue : _laneJudgeQueues) queue.VisitDue([this](NoteBase& note) { CheckNoteTimeout(note); });
    VisitHoldingNotes([this](NoteBase& note) { CheckNoteTimeout(note); });
}

void InGameController::CheckNoteTimeout(NoteBase& note) {
    if (!_takesTouches || note.Beat() > CurrentBeats()) return;
    if (note.GetTimeoutMs() < NoteBase::GetTimingOffsetMs(note.Beat(), Clock()))
        note.Judge(note.Lane().Center(), Clock(), false);
}

void InGameController::OnNoteJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming) {
    if (_lifeKeepSeconds <= 0 && !IsInvincible)
        LifeManager.Damage(Parameter().Part(note.Part())._lifeDecreaser[judgement]);
    if (note.Kind() == NoteKind::Hold && note.Part() == NotePart::HoldBegin) {
        for (LaneJudgeQueue& queue : _laneJudgeQueues) queue.Remove(note);
        _holdingNotes.push_back(note.AsHoldNote());
    }
    Input().OnEvaluated(note, judgement);
}

void InGameController::OnNoteFinished(NoteBase& note) {
    for (LaneJudgeQueue& queue : _laneJudgeQueues) queue.Remove(note);
    std::erase(_holdingNotes, note.AsHoldNote());
}

// ---- The calibration

Task<> InGameController::InitializeOptionPreview(std::string address) {
    if (!co_await SetStageData(std::move(address))) co_return FailToPlay();
    co_await Until([this] { return _musicPlayer->IsActiveAndEnabled(); });
    if (!co_await PrepareMusicAndEffects()) co_return;
    _notes->OnCreatedNoteEvent.Add<&InGameController::RegisterPreviewNote>(this);
    Input().ReleaseInputEvent();
    _musicPlayer->Play();
    _playState = InGameState::OptionPreview;
}

void InGameController::UpdateOptionPreview() {
    LoopPreviewMusic();
    _stageRunner->Tick(Clock());
    if (_candidateNotes.empty()) return;
    NoteBase& note = *_candidateNotes.front();
    if (NoteBase::GetTimingOffsetMs(note.Beat(), Clock()) > (_autoPlay ? 0 : note.GetTimeoutMs()))
        note.Judge(note.Lane().Center(), Clock(), false);
}

// The music plays on; only the clock goes in a circle.
void InGameController::LoopPreviewMusic() {
    _musicPlayer->UpdateMusicTime();
    MusicClock& clock = _musicPlayer->clock;
    if (clock.currentBeat <= previewLoopStartBeat) return;
    const float start = clock.tempoMap.BeatToSeconds(previewLoopStartBeat);
    const float length = clock.tempoMap.BeatToSeconds(previewLoopEndBeat) - start;
    if (length <= 0) return;
    clock.rawSeconds = start + std::fmod(clock.rawSeconds - start, length);
    clock.UpdateBeat();
    if (std::exchange(_previewLastSeconds, clock.rawSeconds) <= clock.rawSeconds) return;
    _notes->DestroyAllNotes();
    _candidateNotes.clear();
    _stageRunner->Seek(clock);
}

void InGameController::RegisterPreviewNote(NoteBase& note) {
    _candidateNotes.push_back(&note);
    note.Judged.Add<&InGameController::OnPreviewNoteJudged>(this);
}

void InGameController::OnPreviewPressed() {
    if (_candidateNotes.empty()) return;
    NoteBase& note = *_candidateNotes.front();
    if (std::abs(NoteBase::GetTimingOffsetMs(note.Beat(), Clock())) > note.GetTimeoutMs()) return;
    if (!note.OnPress(note.Lane().Center(), Clock())) _effects->CreateEmptyTapEffect();
}

void InGameController::OnPreviewNoteJudged(NoteBase& note, NoteJudgement, JudgeTiming) {
    std::erase(_candidateNotes, &note);
    if (Parameter()._milliSecondsPerLatencyValue == 0) return;
    if (std::abs(NoteBase::GetTimingOffsetMs(note.Beat(), Clock())) <= note.GetTimeoutMs())
        OnEvaluatedInOptionPreviewEvent(Clock(), note);
}

}  // namespace game
