#include "engine/audio/SilentOutput.h"

namespace engine {

class SilentOutput::Channel : public SoundChannel {
  public:
    explicit Channel(const SoundClock& clock) : clock(clock) {}

    void Open(const SoundStart& start) {
        length = start.sound->Seconds();
        loopStart = double(start.loop.start) / start.sound->Rate();
        loopEnd = start.loop.end > start.loop.start ? double(start.loop.end) / start.sound->Rate() : length;
        looping = start.looping;
        paused = start.paused;
        position = start.seconds;
        since = clock.Now() - position;
    }

    void SetGain(float) override {}
    void SetLooping(bool on) override { looping = on; }

    void SetPaused(bool on) override {
        if (on && !paused) position = clock.Now() - since;
        if (!on && paused) since = clock.Now() - position;
        paused = on;
    }

    bool Update() override {
        if (paused) return true;
        if (looping && loopEnd > loopStart)
            while (clock.Now() - since >= loopEnd) since += loopEnd - loopStart;
        return clock.Now() - since < length;
    }

    std::optional<double> HeardSince() override { return since; }

  private:
    const SoundClock& clock;
    double length = 0, loopStart = 0, loopEnd = 0;
    double since = 0;
    double position = 0;  // where a pause holds it
    bool looping = false, paused = false;
};

SilentOutput::SilentOutput(const SoundClock& clock) : clock(clock) {}

SilentOutput::~SilentOutput() = default;

SoundChannel* SilentOutput::Start(const SoundStart& start) {
    if (idle.empty()) idle.push_back(channels.emplace_back(std::make_unique<Channel>(clock)).get());
    Channel* channel = idle.back();
    idle.pop_back();
    channel->Open(start);
    return channel;
}

void SilentOutput::Release(SoundChannel* channel) { idle.push_back(static_cast<Channel*>(channel)); }

}  // namespace engine
