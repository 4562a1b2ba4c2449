#include "engine/audio/SilentOutput.h"

namespace engine {

class SilentOutput::Channel : public SoundChannel {
  public:
    explicit Channel(const SoundClock& clock) : _clock(clock) {}

    void Open(const SoundStart& start) {
        if (start.sound->IsStreamed() && start.sound->Seconds() <= Sound::DecodedUpToSeconds) Listen(start.sound);
        _length = start.sound->Seconds();
        _loopStart = double(start.loop.start) / start.sound->Rate();
        _loopEnd = start.loop.end > start.loop.start ? double(start.loop.end) / start.sound->Rate() : _length;
        _looping = start.looping;
        _paused = start.paused;
        _position = start.seconds;
        _since = _clock.Now() - _position;
    }

    void SetGain(float) override {}
    void SetSpeed(float) override {}
    void SetLooping(bool on) override { _looping = on; }

    void SetPaused(bool on) override {
        if (on && !_paused) _position = _clock.Now() - _since;
        if (!on && _paused) _since = _clock.Now() - _position;
        _paused = on;
    }

    bool Update() override {
        if (_paused) return true;
        if (_looping && _loopEnd > _loopStart)
            while (_clock.Now() - _since >= _loopEnd) _since += _loopEnd - _loopStart;
        return _clock.Now() - _since < _length;
    }

    std::optional<double> HeardSince() override { return _since; }

  private:
    // Mouths follow a voice though nobody hears it.
    static void Listen(const std::shared_ptr<const Sound>& sound) {
        SoundReader reader;
        reader.Open(sound, 0, {});
        while (reader.Read(sound->Rate()).frames > 0) {}
    }

    const SoundClock& _clock;
    double _length = 0, _loopStart = 0, _loopEnd = 0;
    double _since = 0;
    double _position = 0;  // where a pause holds it
    bool _looping = false, _paused = false;
};

SilentOutput::SilentOutput(const SoundClock& clock) : _clock(clock) {}

SilentOutput::~SilentOutput() = default;

SoundChannel* SilentOutput::Start(const SoundStart& start) {
    if (_idle.empty()) _idle.push_back(_channels.emplace_back(std::make_unique<Channel>(_clock)).get());
    Channel* channel = _idle.back();
    _idle.pop_back();
    channel->Open(start);
    return channel;
}

void SilentOutput::Release(SoundChannel* channel) { _idle.push_back(static_cast<Channel*>(channel)); }

}  // namespace engine
