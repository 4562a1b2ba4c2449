#include "engine/video/FilmDecoder.h"

#include <dlfcn.h>

#include <stdexcept>

namespace engine {

std::unique_ptr<FilmDecoder> FilmDecoder::Open(const std::string& address, const std::atomic<bool>& stops) {
    using OpenFilm = FilmDecoder* (*)(const std::string&, const std::atomic<bool>&);
    static void* const library = dlopen("libengine_video_ffmpeg.so", RTLD_NOW);
    static const auto open = reinterpret_cast<OpenFilm>(library ? dlsym(library, "OpenFilm") : nullptr);
    if (!open) throw std::runtime_error("there is no decoder for films; is libavformat installed?");
    return std::unique_ptr<FilmDecoder>(open(address, stops));
}

}  // namespace engine
