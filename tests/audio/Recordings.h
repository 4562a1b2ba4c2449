// Sounds made on the spot and served as content.
#pragma once

#include <cstring>

#include "engine/core/Assets.h"

namespace engine {

struct Recordings {
    std::map<std::string, std::string, std::less<>> files;

    Recordings() {
        SetAssetReader([this](std::string_view path) -> std::optional<std::string> {
            const auto found = files.find(path);
            return found == files.end() ? std::nullopt : std::optional(found->second);
        });
    }
    ~Recordings() { SetAssetReader(nullptr); }

    // A 16 bit wave file of two equal channels; `wave` gives the sample at a time in seconds.
    template <class Wave>
    void Add(const std::string& path, int rate, double seconds, Wave wave) {
        const auto frames = std::uint32_t(rate * seconds);
        std::string file = "RIFF" + Number(36 + frames * 4) + "WAVEfmt " + Number(16) + Number(1 | 2 << 16) +
                           Number(std::uint32_t(rate)) + Number(std::uint32_t(rate) * 4) + Number(4 | 16 << 16) +
                           "data" + Number(frames * 4);
        const std::size_t header = file.size();
        file.resize(header + frames * 4);
        for (std::uint32_t frame = 0; frame < frames; ++frame) {
            const auto sample = std::int16_t(std::lround(wave(double(frame) / rate) * 32767));
            const std::int16_t both[] = {sample, sample};
            std::memcpy(file.data() + header + frame * 4, both, 4);
        }
        files[path] = std::move(file);
    }

  private:
    static std::string Number(std::uint32_t value) { return std::string(reinterpret_cast<char*>(&value), 4); }
};

}  // namespace engine
