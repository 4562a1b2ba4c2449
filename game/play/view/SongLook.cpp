#include "game/play/view/SongLook.h"

#include "engine/audio/SoundFile.h"
#include "engine/core/Assets.h"
#include "engine/render/Image.h"

namespace game {

namespace {

constexpr int Hues = 24;

// Strong and light, as lamps are.
Color LightOf(int hue) {
    const auto part = [&](float shift) {
        const float turn = std::fmod(float(hue) / Hues * 6 + shift, 6.f);
        return 1 - 0.68f * std::clamp(std::min(turn, 4 - turn), 0.f, 1.f);
    };
    return {part(5), part(3), part(1)};
}

// The hues that cover most of the picture, far enough from each other.
void ReadColors(const Image& image, std::array<Color, 3>& colors) {
    std::array<float, Hues> weights{};
    constexpr int step = 4;
    for (int y = 0; y < image.height; y += step)
        for (int x = 0; x < image.width; x += step) {
            const uint8_t* pixel = image.At(x, y);
            const float r = pixel[0], g = pixel[1], b = pixel[2];
            const float high = std::max({r, g, b}), range = high - std::min({r, g, b});
            if (range <= 0) continue;
            const float turn = high == r ? (g - b) / range + 6 : high == g ? (b - r) / range + 2 : (r - g) / range + 4;
            weights[size_t(turn / 6 * Hues) % Hues] += range * range / high;
        }
    for (Color& color : colors) {
        const int hue = int(std::ranges::max_element(weights) - weights.begin());
        if (weights[size_t(hue)] <= 0) return;
        color = LightOf(hue);
        for (int near = -3; near <= 3; ++near) weights[size_t(hue + near + Hues) % Hues] = 0;
    }
}

// A row of filters, each letting pass a little more than the one before: what is between two is a bar.
void ReadLevels(SoundFile& file, std::vector<std::array<uint8_t, SongLook::Bars>>& levels) {
    constexpr float lowest = 70, perBar = 1.42f;
    std::array<float, SongLook::Bars> follow{}, passed{};
    for (size_t bar = 0; bar < SongLook::Bars; ++bar)
        follow[bar] = 1 - std::exp(-6.2832f * lowest * std::pow(perBar, float(bar)) / float(file.Rate()));

    const auto frames = std::int64_t(float(file.Rate()) / SongLook::StepsPerSecond);
    const auto channels = size_t(file.Channels());
    std::vector<float> samples(size_t(frames) * channels);
    std::vector<std::array<float, SongLook::Bars>> sums;
    std::array<float, SongLook::Bars> loudest{};
    while (file.Read(samples.data(), frames) == frames) {
        auto& sum = sums.emplace_back();
        for (size_t i = 0; i < samples.size(); i += channels) {
            float lower = 0;
            for (size_t bar = 0; bar < SongLook::Bars; ++bar) {
                passed[bar] += follow[bar] * (samples[i] - passed[bar]);
                sum[bar] += std::abs(passed[bar] - std::exchange(lower, passed[bar]));
            }
        }
        for (size_t bar = 0; bar < SongLook::Bars; ++bar) loudest[bar] = std::max(loudest[bar], sum[bar]);
    }
    for (const auto& sum : sums) {
        auto& step = levels.emplace_back();
        for (size_t bar = 0; bar < SongLook::Bars; ++bar)
            step[bar] = uint8_t(255 * sum[bar] / std::max(loudest[bar], 1e-6f));
    }
}

}  // namespace

float SongLook::Level(size_t bar, float seconds) const {
    const float step = std::max(seconds, 0.f) * StepsPerSecond;
    const auto first = size_t(step);
    if (first + 1 >= levels.size()) return 0;
    const float from = levels[first][bar], to = levels[first + 1][bar];
    const float level = (from + (to - from) * (step - float(first))) / 255;
    return level * level;  // the eye wants to see more than the ear hears
}

SongLook SongLook::Read(const std::string& picture, const std::string& music) {
    SongLook look;
    if (const auto file = ReadAsset(picture + ".png"))
        if (const auto image = Image::Decode(*file)) ReadColors(*image, look.colors);
    if (auto file = ReadAsset(music)) try {
            SoundFile sound(std::make_shared<const std::string>(std::move(*file)));
            ReadLevels(sound, look.levels);
        } catch (const std::runtime_error&) {  // the song itself can't be played then, and says so
        }
    return look;
}

}  // namespace game
