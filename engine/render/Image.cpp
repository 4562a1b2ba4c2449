#include "engine/render/Image.h"

#include <png.h>

#include <cstring>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wsign-compare"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

namespace engine {

namespace {

constexpr std::string_view pngSign = "\x89PNG\r\n\x1a\n";

// Small files can unpack to gigabytes: it is said before memory is taken.
bool IsTooLarge(uint64_t width, uint64_t height, std::string& fault) {
    constexpr uint64_t largestSide = 8192, mostPixels = 3840 * 2160;
    if (width <= largestSide && height <= largestSide && width * height <= mostPixels) return false;
    fault = "too large, " + std::to_string(width) + " x " + std::to_string(height) + " pixels";
    return true;
}

std::optional<Image> DecodePng(std::string_view file, std::string& fault) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) return {};
    if (IsTooLarge(png.width, png.height, fault)) {
        png_image_free(&png);
        return {};
    }
    png.format = PNG_FORMAT_RGBA;
    Image image(int(png.width), int(png.height));
    bool isRead = png_image_finish_read(&png, nullptr, image.pixels.data(), -image.width * 4, nullptr);
    png_image_free(&png);
    if (!isRead) return {};
    return image;
}

std::optional<Image> DecodeJpeg(std::string_view file, std::string& fault) {
    auto data = reinterpret_cast<const stbi_uc*>(file.data());
    int width = 0, height = 0, parts = 0;
    if (!stbi_info_from_memory(data, int(file.size()), &width, &height, &parts)) return {};
    if (IsTooLarge(uint64_t(width), uint64_t(height), fault)) return {};
    std::unique_ptr<stbi_uc, decltype(&std::free)> pixels(
        stbi_load_from_memory(data, int(file.size()), &width, &height, &parts, 4), std::free);
    if (!pixels) return {};
    Image image(width, height);
    size_t row = size_t(width) * 4;
    for (int y = 0; y < height; ++y) std::memcpy(image.At(0, height - 1 - y), pixels.get() + y * row, row);
    return image;
}

// A photograph with clear parts is a JPEG, followed by a grey PNG that tells how opaque each pixel is. That takes a
// quarter of the room of one PNG.
std::optional<Image> DecodePhotograph(std::string_view file, std::string& fault) {
    const size_t end = file.rfind(pngSign);
    std::optional<Image> image = DecodeJpeg(file.substr(0, end), fault);
    if (!image || end == file.npos) return image;
    const std::optional<Image> mask = DecodePng(file.substr(end), fault);
    if (!mask || mask->width != image->width || mask->height != image->height) return {};
    for (size_t i = 0; i < image->pixels.size(); i += 4) image->pixels[i + 3] = mask->pixels[i];
    return image;
}

}  // namespace

std::optional<Image> Image::Decode(std::string_view file, std::string* fault) {
    std::string found = "damaged";
    std::optional<Image> image;
    if (file.size() <= INT32_MAX)
        image = file.starts_with(pngSign) ? DecodePng(file, found) : DecodePhotograph(file, found);
    if (!image && fault) *fault = found;
    return image;
}

std::string Image::EncodePng() const {
    std::string file;
    if (pixels.empty()) return file;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    if (setjmp(png_jmpbuf(png))) {
        png_destroy_write_struct(&png, &info);
        return {};
    }
    png_set_write_fn(
        png, &file,
        [](png_structp png, png_bytep bytes, size_t count) {
            static_cast<std::string*>(png_get_io_ptr(png))->append(reinterpret_cast<char*>(bytes), count);
        },
        nullptr);
    png_set_IHDR(png, info, unsigned(width), unsigned(height), 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    // Shots are many and looked at soon: speed before size.
    png_set_compression_level(png, 1);
    png_set_filter(png, 0, PNG_FILTER_UP);
    png_write_info(png, info);
    for (int y = height - 1; y >= 0; --y) png_write_row(png, At(0, y));
    png_write_end(png, nullptr);
    png_destroy_write_struct(&png, &info);
    return file;
}

}  // namespace engine
