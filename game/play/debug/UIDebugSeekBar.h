// Shows where the song is and moves it there, by a finger or beat by beat.
#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugSeekBar : public PlayPanel {
    void Wake() override;
    void Update() override;

    bool IsSeeking() const { return _play->State() == InGameState::Seek; }
    float MusicSeconds() const { return float(_play->GetMusicLength()) / 1000; }
    void BeginSeek();
    void EndSeek();
    void TogglePause() { IsSeeking() ? EndSeek() : BeginSeek(); }
    // From the nearest tenth of a beat; the song stands still there.
    void StepBeats(float beats);
    void Skip() { StepBeats(1); }
    void MoveOn() { StepBeats(0.1f); }
    void Rewind() { StepBeats(-1); }
    void Back() { StepBeats(-0.1f); }
    void ShowStatus();

    Ref<Slider> _slider;
    Ref<Text> _statusText, _pauseText;
    FIELDS(UIDebugSeekBar, (), _slider, _statusText, _pauseText)
    METHODS(UIDebugSeekBar, PlayPanel, TogglePause, Skip, MoveOn, Rewind, Back)
    bool _isReleased = false;
};

}  // namespace game
