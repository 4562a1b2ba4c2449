// One playing of an effect or a voice. It may be kept for as long as one likes: when the sound is over
// its source plays others, and this does nothing any more.
#pragma once

#include "engine/audio/SoundSource.h"
#include "game/Game.h"

namespace game {

// How a sound is stopped; screens pass it as a number.
struct StopMode {
    enum : int { Release = 0, AtOnce = 1 };
};

// A source that the sound controller uses again and again.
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

class PlayingSound {
  public:
    PlayingSound() = default;
    explicit PlayingSound(std::shared_ptr<PooledSound> sound)
        : _sound(std::move(sound)), _playing(this->_sound->playing) {}

    bool IsPlaying() const { return IsCurrent() && _sound->IsBusy(); }
    void Stop(int mode = StopMode::Release) {
        if (IsCurrent()) _sound->Stop(mode);
    }
    void SetVolume(float volume, double fadeSeconds = 0) {
        if (IsCurrent()) _sound->source.SetVolume(volume, fadeSeconds);
    }
    // 0 to 1, for a mouth that follows the voice.
    SoundLevel Level() const { return IsCurrent() ? _sound->source.Level() : SoundLevel(); }

  private:
    bool IsCurrent() const { return _sound && _sound->playing == _playing; }

    std::shared_ptr<PooledSound> _sound;
    std::uint32_t _playing = 0;
};

}  // namespace game
