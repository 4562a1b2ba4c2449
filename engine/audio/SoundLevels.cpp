#include "engine/audio/SoundLevels.h"

#include <numbers>

namespace engine {

namespace {
constexpr int levelsPerSecond = 60;
}

SoundLevels::SoundLevels(int rate, int channels, std::int64_t frames)
    : _rate(rate),
      _channels(channels),
      _window(std::max(rate / levelsPerSecond, 1)),
      _levels(std::size_t(frames / _window + 1)) {}

void SoundLevels::Add(std::int64_t startFrame, const float* samples, std::int64_t frames) {
    for (std::int64_t begin = 0; begin < frames;) {
        const std::int64_t level = (startFrame + begin) / _window;
        const std::int64_t end = std::min((level + 1) * _window - startFrame, frames);
        float energy = 0, change = 0;
        for (std::int64_t i = begin * _channels; i < end * _channels; ++i) {
            energy += samples[i] * samples[i];
            const float step = samples[i] - samples[std::max<std::int64_t>(i - _channels, 0)];
            change += step * step;
        }
        if (level >= 0 && level < std::int64_t(_levels.size())) {
            // A full sine has an effective value of 0.71; the steeper a wave, the higher it sounds.
            const float mean = energy / float((end - begin) * _channels);
            _levels[std::size_t(level)].loudness = std::min(1.0f, std::sqrt(mean) * std::numbers::sqrt2_v<float>);
            _levels[std::size_t(level)].pitch =
                energy > 0 ? std::sqrt(change / energy) * float(_rate) / (2 * std::numbers::pi_v<float>) : 0;
        }
        begin = end;
    }
}

SoundLevel SoundLevels::At(double seconds) const {
    const double index = seconds * _rate / double(_window);
    if (!(index >= 0 && index < double(_levels.size()))) return {};
    const Level& level = _levels[std::size_t(index)];
    return {level.loudness, level.pitch};
}

}  // namespace engine
