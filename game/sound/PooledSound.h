// A source that the sound controller uses again and again.
#pragma once

#include "engine/audio/SoundSource.h"
#include "game/sound/PlayingSound.h"

namespace game {

struct PooledSound {
    explicit PooledSound(Audio& audio) : source(audio) {}

    SoundSource source;
    std::string cue, sheet;
    std::uint32_t playing = 0;  // numbers what it plays
    bool isLoading = false;     // plays as soon as the cue sheet is there
    bool isLooping = false;     // even if the cue has no loop of its own
    bool isVoice = false;

    bool IsBusy() const { return isLoading || source.IsActive(); }
    void Stop(int mode) {
        isLoading = false;
        if (mode == StopMode::Release) source.Stop(0.15);
        else source.SetCue(nullptr);  // lets go of the cue sheet as well
    }
};

}  // namespace game
