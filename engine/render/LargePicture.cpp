#include "engine/render/LargePicture.h"

namespace engine {

namespace {

bool IsClear(const Image& image, int left, int low, int right, int high) {
    for (int y = low; y < high; ++y)
        for (int x = left; x < right; ++x)
            if (image.At(x, y)[3]) return false;
    return true;
}

std::vector<Box> FindFilled(const Image& image) {
    constexpr int texel = 1 << (scaledLevels - 1);  // of the smallest copy, which mixes in its neighbours
    constexpr int side = 8 * texel;                 // smaller ones cost more than they save
    const Vec2 size(image.width, image.height);
    std::vector<Box> filled;
    size_t squares = 0;
    for (int y = 0; y < image.height; y += side)
        for (int x = 0; x < image.width; x += side, ++squares) {
            const int right = std::min(x + side, image.width), high = std::min(y + side, image.height);
            if (IsClear(image, std::max(x - texel, 0), std::max(y - texel, 0), std::min(right + texel, image.width),
                        std::min(high + texel, image.height)))
                continue;
            filled.push_back({Vec2(x, y) / size, Vec2(right, high) / size});
        }
    if (filled.size() > squares * 4 / 5) return {{{0, 0}, {1, 1}}};
    return filled;
}

bool HasOnlySolid(const Image& image) {
    for (size_t i = 3; i < image.pixels.size(); i += 4)
        if (image.pixels[i] != 255) return false;
    return true;
}

}  // namespace

LargePicture::LargePicture(PictureLevels levels)
    : LargePicture(FindFilled(levels[0]), HasOnlySolid(levels[0]), std::move(levels)) {}

}  // namespace engine
