// How a sound is at each moment, for mouths that follow a voice. Filled wherever it is decoded, read on any thread.
#pragma once

#include <atomic>
#include <cstdint>
#include <vector>

namespace engine {

struct SoundLevel {
    float loudness = 0;  // 0 to 1
    float pitch = 0;     // where most of it sounds, in Hz: low for "u" and "o", high for "i"
};

class SoundLevels {
  public:
    SoundLevels(int rate, int channels, std::int64_t frames);
    // What begins at that frame; channels interleaved.
    void Add(std::int64_t startFrame, const float* samples, std::int64_t frames);
    // Nothing where nobody has been yet.
    SoundLevel At(double seconds) const;

  private:
    struct Level {
        std::atomic<float> loudness{0}, pitch{0};
    };
    int _rate, _channels;
    std::int64_t _window;  // frames of one level
    std::vector<Level> _levels;
};

}  // namespace engine
