#include "game/play/InGameController.h"

#include "engine/core/World.h"
#include "game/AppLog.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

namespace {

constexpr float PreviewLoopStartBeat = 2;
constexpr float PreviewLoopEndBeat = 10;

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
    musicPlayer = FindBelow<MusicPlayer>(GetObject());
    inputManager = FindBelow<InputManager>(GetObject());
    displays = FindBelow<NoteDisplayFactory>(GetObject());
    effects = FindBelow<EffectPlayer>(GetObject());
    skillEffects = FindBelow<SkillEffectPlayer>(GetObject());
    notes = std::make_unique<NoteInstanceManager>(*this);
    for (int lane = 0; lane < StageData::LaneNum; ++lane) laneJudgeQueues.emplace_back(_evaluateTargetType);
    candidateNotes.reserve(64);
    holdingNotes.reserve(64);
}

Task<> InGameController::Start() {
    startDelaySeconds = Parameter()._timeUntilInGameStarts;
    SetNoteSpeed(Parameter().GetNoteSpeed());
    SetLatency(Parameter().GetLatency());
    LifeManager.InitialLife = Parameter()._lifeInitialValue;
    LifeManager.MaxLife = Parameter()._lifeMaxValue;
    LifeManager.Refill();
    LifeManager.OnLifeZero.Subscribe(this, [this] { HandleLifeZero(); });
    SkillManager.OnSkillActivated.Subscribe(
        this, [this](SkillEffect& skill, int slot) { skillEffects->PlayEffect(skill, slot); });

    Input().OnPressedEvent.Subscribe(this, [this](float x) { OnPressed(x); });
    Input().OnMovedEvent.Subscribe(this, [this](float x) { OnMoved(x); });
    Input().OnKeepingEvent.Subscribe(this,
                                     [this](float x) { OfferToAll([&](NoteBase& note) { note.OnKeep(x, Clock()); }); });
    Input().OnReleasedEvent.Subscribe(
        this, [this](float x) { OfferToAll([&](NoteBase& note) { note.OnRelease(x, Clock()); }); });
    Input().OnFlickedEvent.Subscribe(
        this, [this](float x) { OfferToAll([&](NoteBase& note) { note.OnFlick(x, Clock()); }); });

    IsActiveDebugUIs.SubscribeChanges(this, [this](bool isActive) {
        for (const Ref<Object>& object : debugUIs)
            if (object) object->SetActive(isActive);
    });
    playState = InGameState::Idle;
    co_return;
}

void InGameController::Update() {
    switch (State()) {
        case InGameState::ReadyToPlay: return UpdateReadyToPlay();
        case InGameState::Preparation: return UpdatePreparation();
        case InGameState::Play: return UpdatePlay();
        case InGameState::BackToPlay: return UpdateBackToPlay();
        case InGameState::OptionPreview: return UpdateOptionPreview();
        case InGameState::PlayEnd: playState = InGameState::GameClear; return OnGameClearEvent();
        case InGameState::PlayFail: playState = InGameState::GameOver; return OnGameOverEvent();
        default: return;
    }
}

// ---- Set-up

void InGameController::FailToPlay() {
    if (State() == InGameState::FailedToPlay) return;
    OnFailedToPlay();
    playState = InGameState::FailedToPlay;
}

Task<> InGameController::SetupSkill() {
    for (const SkillParameter& parameter : SkillParameters) SkillManager.AddSkill(parameter);
    co_await NextFrame();
    co_await skillEffects->Initialize(SkillParameters, Parameter());
}

Task<bool> InGameController::SetStageData(std::string address) {
    if (State() != InGameState::Idle) co_return false;
    try {
        stageData = StageData::Load(address);
        co_return true;
    } catch (const std::exception& error) {
        AppLog::Error(error.what(), "; the play can't start");
    }
    FailToPlay();
    co_return false;
}

Task<bool> InGameController::PrepareMusicAndEffects() {
    Task<bool> music;
    const bool hasMusic = stageData && stageData->music;
    if (hasMusic) music = musicPlayer->Initialize(*stageData->music);
    if (!hasMusic || !co_await music) {
        FailToPlay();
        co_return false;
    }
    co_await effects->Initialize();
    stageRunner = std::make_unique<StageRunner>(*stageData, *notes, SkillManager);
    co_return true;
}

Task<bool> InGameController::StartToPlay(bool isTutorial) {
    if (State() == InGameState::FailedToPlay) co_return false;
    if (isTutorial) LifeManager.IsActive = SkillManager.IsActive = false;  // nobody fails it
    playState = InGameState::Loading;
    const Task<bool> preparation = PrepareMusicAndEffects();
    if (!co_await preparation) co_return false;
    notes->OnCreatedNoteEvent.Add<&InGameController::RegisterNote>(this);
    ScoreManager.Setup(Parameter(), *stageData);
    LifeManager.Refill();
    playState = InGameState::ReadyToPlay;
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
    musicPlayer->clock.latencyMs = int(steps * Parameter()._milliSecondsPerLatencyValue);
}

std::int64_t InGameController::GetMusicLength() {
    if (musicLengthMs < 1) musicLengthMs = musicPlayer->GetLength();
    return musicLengthMs;
}

void InGameController::AddDebugUIs(Object* object) {
    if (!object) return;
    object->SetActive(IsActiveDebugUIs);
    debugUIs.push_back(object);
}

// ---- The play, frame by frame

void InGameController::UpdateReadyToPlay() {
    if (!FinishToIntroduceMusic) return;
    isPossiblePause = true;
    if (startDelaySeconds > 0) {
        startDelaySeconds -= FrameSeconds();
        return;
    }
    takesTouches = true;
    musicPlayer->Play();
    stageRunner->Tick(Clock());
    InGamePlaySeconds = 0;
    playState = InGameState::Preparation;
}

void InGameController::UpdatePreparation() {
    const MusicPlayerState music = musicPlayer->GetPlayerState();
    if (music == MusicPlayerState::Error) return FailToPlay();
    if (music != MusicPlayerState::Playing) return;
    CurrentBpm = CalculateBpm();
    if (CurrentBpm == 0) return FailToPlay();
    playState = InGameState::Play;
}

void InGameController::UpdatePlay() {
    musicPlayer->UpdateMusicTime();
    stageRunner->Tick(Clock());
    SkillManager.Tick(CurrentSeconds());
    UpdateLaneJudges();
    if (State() != InGameState::Play) return;  // the last life is gone, even if the music ends now

    CurrentBpm = CalculateBpm();
    InGamePlaySeconds += FrameSeconds();
    if (lifeKeepSeconds > 0) lifeKeepSeconds -= FrameSeconds();
    if (musicPlayer->GetPlayerState() == MusicPlayerState::PlayEnd) {
        takesTouches = isPossiblePause = false;
        playState = InGameState::PlayEnd;
    }
}

float InGameController::CalculateBpm() const {
    const float beat = std::floor(CurrentBeats());
    const float seconds = CurrentTempoMap().BeatToSeconds(beat + 1) - CurrentTempoMap().BeatToSeconds(beat);
    return seconds <= 0 ? 0 : float(std::round(double(60 / seconds) * 100) / 100);
}

void InGameController::Pause() {
    if (!isPossiblePause) return;
    isPossiblePause = false;
    Freeze();
    playState = InGameState::Pause;
    OnPauseEvent();
}

// Everything stands still until CountDownToPlay. A pause during the count-down goes back to where it was before.
void InGameController::Freeze() {
    if (State() == InGameState::BackToPlay) SetBackToPlayCount(0);
    else stateBeforePause = State();
    takesTouches = false;
    if (stateBeforePause != InGameState::ReadyToPlay) musicPlayer->Pause();
    effects->Pause();
    skillEffects->Pause();
}

void InGameController::Resume() {
    if (State() == InGameState::Pause) CountDownToPlay();
}

void InGameController::OnContinue() {
    if (State() != InGameState::GameOver) return;
    ++continuedNum;
    LifeManager.Refill();
    lifeKeepSeconds = Parameter()._timeKeepingLifeAfterContinue;
    CountDownToPlay();
}

void InGameController::CountDownToPlay() {
    isPossiblePause = true;
    playState = InGameState::BackToPlay;
    SetBackToPlayCount(BackToPlaySeconds);
}

void InGameController::SetBackToPlayCount(float seconds) {
    backToPlayCount = seconds;
    OnCountDownEvent(int(std::ceil(seconds)));
}

void InGameController::UpdateBackToPlay() {
    SetBackToPlayCount(backToPlayCount - FrameSeconds());
    if (backToPlayCount > 0) return;
    if (stateBeforePause != InGameState::ReadyToPlay) {  // there the music has not begun
        takesTouches = true;
        musicPlayer->Resume();
    }
    effects->Resume();
    skillEffects->Resume();
    OnBackToPlayEvent();
    playState = stateBeforePause;
}

void InGameController::HandleLifeZero() {
    if (State() != InGameState::Play) return;
    isPossiblePause = false;
    Freeze();
    playState = InGameState::PlayFail;
}

// ---- Touches

void InGameController::HearTouch(double secondsAgo) {
    if (State() == InGameState::Play) musicPlayer->UpdateMusicTime();
    else if (State() == InGameState::OptionPreview) LoopPreviewMusic();
    else return;
    musicPlayer->clock.rawSeconds -= float(secondsAgo);
    musicPlayer->clock.UpdateBeat();
}

template <class Visit>
void InGameController::VisitHoldingNotes(Visit visit) {
    for (size_t i = 0; takesTouches && i < holdingNotes.size();) {
        NoteBase* note = holdingNotes[i];
        visit(*note);
        if (i < holdingNotes.size() && holdingNotes[i] == note) ++i;  // else it has finished and left
    }
}

template <class Touch>
void InGameController::OfferToAll(Touch touch) {
    for (LaneJudgeQueue& queue : laneJudgeQueues)
        if (takesTouches && queue.Target()) touch(*queue.Target());
    VisitHoldingNotes(touch);
}

// The earliest note gets the press first, then the nearest one, then the widest.
void InGameController::OnPressed(float x) {
    if (State() == InGameState::OptionPreview) return OnPreviewPressed();
    if (!takesTouches) return;

    candidateNotes.clear();
    for (LaneJudgeQueue& queue : laneJudgeQueues) {
        queue.UpdateTarget(Clock());
        if (queue.Target()) candidateNotes.push_back(queue.Target());
    }
    const float laneCenter = std::floor(x) + 0.5f;
    const auto distance = [&](const NoteBase* note) { return std::abs(laneCenter - note->Lane().Center()); };
    const auto comesBefore = [&](const NoteBase* note, const NoteBase* other) {
        if (note->Beat() != other->Beat()) return note->Beat() < other->Beat();
        const float nearer = distance(other) - distance(note);
        return nearer * 10 >= 1 || (nearer >= 0 && note->Lane().Length() > other->Lane().Length());
    };
    bool isTaken = false;
    while (!isTaken && !candidateNotes.empty()) {
        auto first = candidateNotes.begin();
        for (auto other = first; other != candidateNotes.end(); ++other)
            if (comesBefore(*other, *first)) first = other;
        NoteBase* note = *first;
        candidateNotes.erase(first);
        isTaken = note->OnPress(x, Clock());
    }
    if (!isTaken && std::ranges::none_of(holdingNotes, &HoldNote::IsHolding)) effects->CreateEmptyTapEffect();
}

void InGameController::OnMoved(float x) {
    if (!takesTouches) return;
    if (std::ranges::none_of(holdingNotes, [x](const HoldNote* hold) { return hold->Lane().Contains(x); }))
        effects->CreateEmptyTapEffect();
}

// ---- Notes

void InGameController::RegisterNote(NoteBase& note) {
    laneJudgeQueues[int(note.Lane().LeftSide())].Insert(note);
    note.Judged.Add<&InGameController::OnNoteJudged>(this);
    note.Finished.Add<&InGameController::OnNoteFinished>(this);
    ScoreManager.RegisterNote(note);
}

void InGameController::UpdateLaneJudges() {
    for (LaneJudgeQueue& queue : laneJudgeQueues) queue.UpdateTarget(Clock());
    for (LaneJudgeQueue& queue : laneJudgeQueues) queue.VisitDue([this](NoteBase& note) { CheckNoteTimeout(note); });
    VisitHoldingNotes([this](NoteBase& note) { CheckNoteTimeout(note); });
}

void InGameController::CheckNoteTimeout(NoteBase& note) {
    if (!takesTouches || note.Beat() > CurrentBeats()) return;
    if (note.GetTimeoutMs() < NoteBase::GetTimingOffsetMs(note.Beat(), Clock()))
        note.Judge(note.Lane().Center(), Clock(), false);
}

void InGameController::OnNoteJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming) {
    if (lifeKeepSeconds <= 0 && !IsInvincible)
        LifeManager.Damage(Parameter().Part(note.Part())._lifeDecreaser[judgement]);
    if (note.Kind() == NoteKind::Hold && note.Part() == NotePart::HoldBegin) {
        for (LaneJudgeQueue& queue : laneJudgeQueues) queue.Remove(note);
        holdingNotes.push_back(note.AsHoldNote());
    }
    Input().OnEvaluated(note, judgement);
}

void InGameController::OnNoteFinished(NoteBase& note) {
    for (LaneJudgeQueue& queue : laneJudgeQueues) queue.Remove(note);
    std::erase(holdingNotes, note.AsHoldNote());
}

// ---- The calibration

Task<> InGameController::InitializeOptionPreview(std::string address) {
    const Task<bool> load = SetStageData(std::move(address));
    if (!co_await load) co_return FailToPlay();
    co_await Until([this] { return musicPlayer->IsActiveAndEnabled(); });
    const Task<bool> preparation = PrepareMusicAndEffects();
    if (!co_await preparation) co_return;
    notes->OnCreatedNoteEvent.Add<&InGameController::RegisterPreviewNote>(this);
    Input().ReleaseInputEvent();
    musicPlayer->Play();
    playState = InGameState::OptionPreview;
}

void InGameController::UpdateOptionPreview() {
    LoopPreviewMusic();
    stageRunner->Tick(Clock());
    if (candidateNotes.empty()) return;
    NoteBase& note = *candidateNotes.front();
    if (NoteBase::GetTimingOffsetMs(note.Beat(), Clock()) > (_autoPlay ? 0 : note.GetTimeoutMs()))
        note.Judge(note.Lane().Center(), Clock(), false);
}

// The music plays on; only the clock goes in a circle.
void InGameController::LoopPreviewMusic() {
    musicPlayer->UpdateMusicTime();
    MusicClock& clock = musicPlayer->clock;
    if (clock.currentBeat <= PreviewLoopStartBeat) return;
    const float start = clock.tempoMap.BeatToSeconds(PreviewLoopStartBeat);
    const float length = clock.tempoMap.BeatToSeconds(PreviewLoopEndBeat) - start;
    if (length <= 0) return;
    clock.rawSeconds = start + std::fmod(clock.rawSeconds - start, length);
    clock.UpdateBeat();
    if (std::exchange(previewLastSeconds, clock.rawSeconds) <= clock.rawSeconds) return;
    notes->DestroyAllNotes();
    candidateNotes.clear();
    stageRunner->Seek(clock);
}

void InGameController::RegisterPreviewNote(NoteBase& note) {
    candidateNotes.push_back(&note);
    note.Judged.Add<&InGameController::OnPreviewNoteJudged>(this);
}

void InGameController::OnPreviewPressed() {
    if (candidateNotes.empty()) return;
    NoteBase& note = *candidateNotes.front();
    if (std::abs(NoteBase::GetTimingOffsetMs(note.Beat(), Clock())) > note.GetTimeoutMs()) return;
    if (!note.OnPress(note.Lane().Center(), Clock())) effects->CreateEmptyTapEffect();
}

void InGameController::OnPreviewNoteJudged(NoteBase& note, NoteJudgement, JudgeTiming) {
    std::erase(candidateNotes, &note);
    if (Parameter()._milliSecondsPerLatencyValue == 0) return;
    if (std::abs(NoteBase::GetTimingOffsetMs(note.Beat(), Clock())) <= note.GetTimeoutMs())
        OnEvaluatedInOptionPreviewEvent(Clock(), note);
}

}  // namespace game
