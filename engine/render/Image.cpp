#include "engine/render/Image.h"

#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

#include <csetjmp>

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

struct JpegFaults : jpeg_error_mgr {
    std::jmp_buf wayOut;
};

// The image belongs to the caller: a damaged file is left with a jump, which would pass its destructor.
bool ReadJpeg(std::string_view file, Image& image, std::string& fault) {
    jpeg_decompress_struct jpeg{};
    JpegFaults faults;
    jpeg.err = jpeg_std_error(&faults);
    faults.error_exit = [](j_common_ptr jpeg) { std::longjmp(static_cast<JpegFaults*>(jpeg->err)->wayOut, 1); };
    faults.emit_message = [](j_common_ptr jpeg, int) {
        if (jpeg->err->msg_code == JWRN_JPEG_EOF) jpeg->err->error_exit(jpeg);  // else the rest would be grey
    };
    jpeg_progress_mgr progress{};
    progress.progress_monitor = [](j_common_ptr jpeg) {  // a small file can go over the same pixels without end
        constexpr int mostScans = 100;
        if (reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number > mostScans) jpeg->err->error_exit(jpeg);
    };
    if (setjmp(faults.wayOut)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, reinterpret_cast<const uint8_t*>(file.data()), file.size());
    jpeg_read_header(&jpeg, true);
    if (IsTooLarge(jpeg.image_width, jpeg.image_height, fault)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    const bool isForPrint = jpeg.num_components == 4;
    jpeg.out_color_space = isForPrint ? JCS_CMYK : JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    image = Image(int(jpeg.output_width), int(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
        uint8_t* row = image.At(0, image.height - 1 - int(jpeg.output_scanline));
        jpeg_read_scanlines(&jpeg, &row, 1);
        if (!isForPrint) continue;
        for (int x = 0; x < image.width; ++x, row += 4) {  // the parts that the inks leave of white
            for (int k = 0; k < 3; ++k) row[k] = uint8_t(row[k] * row[3] / 255);
            row[3] = 255;
        }
    }
    jpeg_destroy_decompress(&jpeg);
    return true;
}

// A photograph with clear parts is a JPEG, followed by a grey PNG that tells how opaque each pixel is. That takes a
// quarter of the room of one PNG.
std::optional<Image> DecodePhotograph(std::string_view file, std::string& fault) {
    const size_t end = file.rfind(pngSign);
    Image image;
    if (!ReadJpeg(file.substr(0, end), image, fault)) return {};
    if (end == file.npos) return image;
    const std::optional<Image> mask = DecodePng(file.substr(end), fault);
    if (!mask || mask->width != image.width || mask->height != image.height) return {};
    for (size_t i = 0; i < image.pixels.size(); i += 4) image.pixels[i + 3] = mask->pixels[i];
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
