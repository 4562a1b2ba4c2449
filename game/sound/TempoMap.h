// Turns seconds of a song into beats and measures and back. Charts are written in beats, so one map
// per song keeps notes on the music through every change of tempo and time signature.
#pragma once

#include "game/sound/TempoCode.h"

namespace game {

// Without segments every answer is 0. Times and beats before the first segment continue it backwards.
class TempoMap {
  public:
    TempoMap() = default;
    explicit TempoMap(std::vector<TempoCode> segments) : _segments(std::move(segments)) {}

    bool IsEmpty() const { return _segments.empty(); }

    float BeatToSeconds(float beat) const;
    float SecondsToBeat(float seconds) const;
    float BeatToMeasure(float beat) const;
    // Beats since the last bar line.
    float GetBeatInMeasure(float beat) const;
    // 0 before the first segment.
    float GetTempoAt(float seconds) const;

  private:
    const TempoCode* AtBeat(float beat) const;

    std::vector<TempoCode> _segments;
};

}  // namespace game
