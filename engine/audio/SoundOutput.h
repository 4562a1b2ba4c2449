// Where sounds go: a sound device, or silence that keeps the same time. Used by one thread.
#pragma once

#include <mutex>

#include "engine/audio/Sound.h"
#include "engine/core/SteadySeconds.h"

namespace engine {

// The time in which sounds run, in seconds: real time, or the time stepped by a headless run. It stands still while
// the whole game is asleep, as its sounds do.
class SoundClock {
  public:
    explicit SoundClock(bool stepped) : _stepped(stepped) {}

    bool IsStepped() const { return _stepped; }
    double Now() const {
        if (_stepped) return _time;
        std::lock_guard lock(_mutex);
        const double now = SteadySeconds();
        if (now - _asked > shortestSleep) _slept += now - _asked;
        _asked = now;
        return now - _slept;
    }
    void Advance(double seconds) { _time += seconds; }

  private:
    // The sound thread asks every 10 ms, and so do the frames of a song: even a busy machine doesn't hold up both for
    // so long.
    static constexpr double shortestSleep = 0.2;

    const bool _stepped;
    double _time = 0;
    mutable std::mutex _mutex;
    mutable double _asked = 0, _slept = 0;
};

struct SoundStart {
    std::shared_ptr<const Sound> sound;
    double seconds = 0;  // where in the sound to begin
    LoopRange loop;
    bool looping = false;
    bool paused = false;
    float gain = 1;
    float speed = 1;  // 2 sounds an octave higher and lasts half the time
};

// One sound on its way to the player's ear.
class SoundChannel {
  public:
    virtual ~SoundChannel() = default;

    virtual void SetGain(float gain) = 0;
    virtual void SetSpeed(float speed) = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual void SetLooping(bool looping) = 0;

    // Called every few milliseconds. False once the sound is over.
    virtual bool Update() = 0;

    // The clock's time at which the first frame of the sound was heard, reckoned back from the frame
    // that is heard now. It stays the same while the sound runs on evenly. None when the device
    // cannot tell at the moment.
    virtual std::optional<double> HeardSince() = 0;
};

class SoundOutput {
  public:
    virtual ~SoundOutput() = default;

    // False once the device is lost.
    virtual bool IsConnected() = 0;

    // The channel belongs to the output, which uses it again after Release. nullptr when too many sound.
    virtual SoundChannel* Start(const SoundStart& start) = 0;
    virtual void Release(SoundChannel* channel) = 0;

    // All sounds stand still, and go on where they were.
    virtual void SetSuspended(bool suspended) { (void)suspended; }

    // Plays the next stretch of a stepped clock.
    virtual void Render(double until) { (void)until; }
};

}  // namespace engine
