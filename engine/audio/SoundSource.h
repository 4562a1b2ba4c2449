// Plays one sound at a time, again and again if asked to. Keep sources and use them again: making one
// allocates, playing doesn't.
#pragma once

#include "engine/audio/Audio.h"

namespace engine {

class SoundSource {
  public:
    explicit SoundSource(Audio& audio);
    ~SoundSource();
    SoundSource(const SoundSource&) = delete;

    // Ends what it plays. Loops as the cue's data say until SetLoop tells otherwise.
    void SetCue(std::shared_ptr<const Cue> newCue);
    void SetSound(std::shared_ptr<const Sound> newSound, std::string_view category);
    const Sound* GetSound() const { return _sound.get(); }

    void SetVolume(float newVolume, double fadeSeconds = 0);
    void SetLoop(bool on);
    bool IsLoop() const { return _looping; }

    // From the next Play on; higher sounds higher. HeardSeconds doesn't know of it.
    void SetSpeed(float newSpeed) { _speed = newSpeed; }

    // Starts over if it plays already. Returns the playing's own number, 0 when there is no sound.
    std::uint32_t Play(double fromSeconds = 0);
    void Pause();
    void Resume();
    // Goes on with status Playing while it fades.
    void Stop(double fadeSeconds = 0) { Stop(fadeSeconds, false); }
    // Stops like a record whose motor is switched off.
    void Sink(double seconds) { Stop(seconds, true); }

    SoundStatus Status() const;
    bool IsPaused() const { return _paused; }
    // Prepared or playing, paused or not.
    bool IsActive() const;

    // The moment of the sound that the player hears now. It never runs backwards, except in a loop.
    double HeardSeconds();
    // The same as the output reported it last, with all its jitter: to hold the steady one against.
    double ReportedSeconds() const;
    // How the sound is at that moment, with its volume.
    SoundLevel Level();

  private:
    void Stop(double fadeSeconds, bool sinks);
    bool IsLocated() const;
    double MomentSince(double start) const;
    std::uint32_t Give(SoundOrder::Kind kind, double fadeSeconds = 0, double fromSeconds = 0, bool sinks = false);
    float TotalVolume() const;

    Audio& _audio;
    std::shared_ptr<const Cue> _cue;
    std::shared_ptr<const Sound> _sound;
    const std::atomic<float>* _categoryVolume = nullptr;
    float _volume = 1, _speed = 1;
    bool _looping = false, _paused = false;

    std::shared_ptr<SoundReport> _report = std::make_shared<SoundReport>();
    std::uint32_t _lastOrder = 0;
    std::uint32_t _playOrder = 0;
    std::uint32_t _timeOrder = 0;  // the last one after which an older report of the position is void
    std::uint32_t _playback = 0;
    double _heard = 0;
};

}  // namespace engine
