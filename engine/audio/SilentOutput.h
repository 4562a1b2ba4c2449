// Plays nothing, in time: for headless runs and machines without a sound device.
#pragma once

#include "engine/audio/SoundOutput.h"

namespace engine {

class SilentOutput : public SoundOutput {
  public:
    explicit SilentOutput(const SoundClock& clock);
    ~SilentOutput() override;

    bool IsConnected() override { return true; }
    SoundChannel* Start(const SoundStart& start) override;
    void Release(SoundChannel* channel) override;

  private:
    class Channel;

    const SoundClock& _clock;
    std::vector<std::unique_ptr<Channel>> _channels;
    std::vector<Channel*> _idle;
};

}  // namespace engine
