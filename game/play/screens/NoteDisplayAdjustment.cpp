#include "game/play/screens/NoteDisplayAdjustment.h"

#include "engine/core/World.h"
#include "engine/data/Format.h"
#include "game/play/view/LaneEffects.h"
#include "game/play/view/NoteDisplays.h"

namespace game {

void NoteDisplayAdjustment::Setup(InGameController& controller) {
    _play = controller;
    GetObject().SetActive(true);
    _group->SetAlpha(0);
    controller.OnEvaluatedInOptionPreviewEvent.Subscribe(
        this, [this](const MusicClock& clock, NoteBase& note) { ShowTap(clock, note); });
}

void NoteDisplayAdjustment::ShowTap(const MusicClock& clock, NoteBase& note) {
    const float perStep = _play->Parameter()._milliSecondsPerLatencyValue;
    const float steps = std::trunc(NoteBase::GetTimingOffsetMs(note.Beat(), clock) / perStep * 10) / 10;
    _value->SetText(*Format("{0:+0.0;-0.0}", steps));
    _shownSeconds = 0;
    if (auto* displays = _play->Get<NoteDisplays>()) displays->LeaveAfterimage(note);
    if (auto* effects = _play->Get<LaneEffects>()) effects->ShowHit(note, NoteJudgement::Great);
}

void NoteDisplayAdjustment::Update() {
    constexpr float seconds = 1.2f;
    _shownSeconds += World::Current().time.delta;
    _group->SetAlpha(std::clamp((seconds - _shownSeconds) * 3, 0.f, 1.f));
}

}  // namespace game
