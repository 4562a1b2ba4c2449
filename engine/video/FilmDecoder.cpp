#include "engine/video/FilmDecoder.h"

#include <dlfcn.h>

#include <stdexcept>

#include "engine/core/Assets.h"

namespace engine {

std::unique_ptr<FilmDecoder> FilmDecoder::Open(const std::string& address, const std::atomic<bool>& stops) {
    using OpenFilm = FilmDecoder* (*)(const FilmSource&, const std::atomic<bool>&);
    static void* const library = dlopen((ProgramFolder() / "lib/libengine_video_ffmpeg.so").c_str(), RTLD_NOW);
    static const auto open = reinterpret_cast<OpenFilm>(library ? dlsym(library, "OpenFilm") : nullptr);
    if (!open) throw std::runtime_error("there is no decoder for films; is libavformat installed?");
    FilmSource source{address, nullptr};
    if (auto bytes = ReadAsset(address)) source.bytes = std::make_shared<const std::string>(std::move(*bytes));
    return std::unique_ptr<FilmDecoder>(open(source, stops));
}

}  // namespace engine
