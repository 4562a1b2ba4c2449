#include "game/play/debug/UIDebugSeekBar.h"

#include "engine/data/Format.h"

namespace game {

namespace {

float ToTenths(float value) { return std::nearbyint(value * 10) / 10; }

std::string Minutes(float seconds) {
    const int whole = int(seconds);
    return *Format("{0:00}:{1:00}", whole / 60, whole % 60);
}

}  // namespace

void UIDebugSeekBar::Wake() {
    PlayPanel::Wake();
    _slider->value.SubscribeChanges(this, [this](float position) { _play->OnSeeking(position); });
    _slider->PointerDown.Subscribe(this, [this](const Pointer&) { BeginSeek(); });
    // What a tap has changed is only known afterwards.
    _slider->PointerUp.Subscribe(this, [this](const Pointer&) { _isReleased = true; });
}

void UIDebugSeekBar::BeginSeek() { _play->OnBeginSeek(_slider->Value()); }
void UIDebugSeekBar::EndSeek() { _play->OnEndSeek(_slider->Value()); }

void UIDebugSeekBar::StepBeats(float beats) {
    const float length = MusicSeconds();
    if (length <= 0) return;
    _slider->SetValue(_play->CurrentTempoMap().BeatToSeconds(ToTenths(_play->CurrentBeats()) + beats) / length);
    BeginSeek();
}

void UIDebugSeekBar::Update() {
    if (std::exchange(_isReleased, false)) EndSeek();
    const float length = MusicSeconds();
    if (length <= 0) return;
    if (!IsSeeking()) _slider->SetValue(_play->CurrentSeconds() / length);
    ShowStatus();
}

// The beat lights up while it is a whole one.
void UIDebugSeekBar::ShowStatus() {
    const TempoMap& tempo = _play->CurrentTempoMap();
    const float beat = _play->CurrentBeats(), inMeasure = ToTenths(tempo.GetBeatInMeasure(beat) + 1);
    _statusText->SetText(
        *Format("{0}/{1}   bar {2:D3}   beat <color=#{3}>{4:F1}</color>   <color=#{3}>{5:F1}</color> in all",
                Minutes(_play->CurrentSeconds()), Minutes(MusicSeconds()), int(tempo.BeatToMeasure(beat) + 1),
                inMeasure == std::floor(inMeasure) ? "ffa500" : "ffffff", inMeasure, beat));
    _pauseText->SetText(IsSeeking() ? "Play" : "Stop");
}

}  // namespace game
