// Sounds through OpenAL: to the sound device, or rendered in step with a stepped clock.
#pragma once

#include <AL/alc.h>

#include "engine/audio/SoundOutput.h"

namespace engine {

class AlOutput : public SoundOutput {
  public:
    static constexpr int RenderedRate = 48000;

    // The frames that a stepped clock has played: stereo, at RenderedRate.
    using Listener = std::function<void(std::span<const float> samples)>;

    // The libraries below write pages of their own when a machine has no sound card; the game says it in one
    // line. Call this before the first thread starts: it changes the environment, which all of them read.
    static void SetUpLibraries();

    // With a stepped clock the sounds are rendered for the listener. nullptr when there is no device.
    static std::unique_ptr<AlOutput> Open(const SoundClock& clock, Listener listener = nullptr);
    ~AlOutput() override;

    bool IsConnected() override;
    SoundChannel* Start(const SoundStart& start) override;
    void Release(SoundChannel* channel) override;
    void SetSuspended(bool on) override;
    void Render(double until) override;

  private:
    class Channel;

    AlOutput(const SoundClock& clock, Listener listener, ALCdevice* device, ALCcontext* context);

    const SoundClock& _clock;
    Listener _listener;
    ALCdevice* _device;
    ALCcontext* _context;
    bool _isSuspended = false;
    std::int64_t _played = 0;  // as the device counts it
    double _playedAt;          // when that last grew
    std::int64_t _renderedFrames = 0;
    std::vector<float> _rendered;
    std::vector<std::unique_ptr<Channel>> _channels;
    std::vector<Channel*> _idle;
};

}  // namespace engine
