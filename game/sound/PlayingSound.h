// One playing of an effect or a voice. It may be kept for as long as one likes: when the sound is over
// its source plays others, and this does nothing any more.
#pragma once

#include <memory>

#include "engine/audio/SoundLevels.h"
#include "game/Game.h"

namespace game {

// How a sound is stopped; screens pass it as a number.
struct StopMode {
    enum : int { Release = 0, AtOnce = 1 };
};

struct PooledSound;

class PlayingSound {
  public:
    PlayingSound() = default;
    explicit PlayingSound(std::shared_ptr<PooledSound> sound);

    bool IsPlaying() const;
    void Stop(int mode = StopMode::Release);
    void SetVolume(float volume, double fadeSeconds = 0);
    // 0 to 1, for a mouth that follows the voice.
    SoundLevel Level() const;

  private:
    bool IsCurrent() const;

    std::shared_ptr<PooledSound> _sound;
    std::uint32_t _playing = 0;
};

}  // namespace game
