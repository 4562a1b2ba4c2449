// Pixels in memory: red, green, blue, straight alpha, a byte each. The first row is the lowest.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}

    uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

    // PNG or JPEG; none when it is damaged, or larger than a screen can be. `fault` tells which.
    static std::optional<Image> Decode(std::string_view file, std::string* fault = nullptr);
    std::string EncodePng() const;
};

}  // namespace engine
