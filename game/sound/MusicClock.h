// The music time of one play: notes are created, shown and judged by it. It stands still while the
// music is paused, whatever the frames do.
#pragma once

#include "game/sound/TempoMap.h"

namespace game {

class MusicClock {
  public:
    // What the player hears after the position that the sound system reports.
    static constexpr std::int64_t OutputOffsetMs = 16;

    float rawSeconds = -1;  // position in the music as heard; -1 until the music has started
    float currentBeat = -1;
    std::int64_t latencyMs = 0;  // the player's own timing setting
    TempoMap tempoMap;           // empty until a song is set

    // The time against which notes are judged.
    float GetSeconds() const { return GetSecondsWithoutLatency() + float(latencyMs) * 0.001f; }
    float GetSecondsWithoutLatency() const { return rawSeconds + float(OutputOffsetMs) * 0.001f; }
    std::int64_t GetRawMilliseconds() const { return std::int64_t(rawSeconds * 1000); }

    void UpdateBeat() {
        if (!tempoMap.IsEmpty()) currentBeat = tempoMap.SecondsToBeat(GetSeconds());
    }
};

}  // namespace game
