// What a film holds, one piece after the other. It is made by a library of its own, which is loaded with the first
// film: with all that it needs, it takes longer to load than the rest of the game. Of the game that library uses nothing,
// or it would bring all of that a second time.
#pragma once

#include <atomic>

#include "engine/audio/Sound.h"

namespace engine {

struct FilmSource {
    std::string address;  // MP4 or WebM: of the web, of a file, or "movies/ending.mp4" in the content
    FileBytes bytes;      // none: it is read from there
};

class FilmDecoder {
  public:
    virtual ~FilmDecoder() = default;

    // All of it at once, as a file; none: the film is silent.
    virtual FileBytes ReadSound() = 0;

    virtual int Width() const = 0;
    virtual int Height() const = 0;
    struct Picture {
        double start, end;  // seconds
    };
    // The next one, into pixels laid out as in an Image; none at the end. Damaged ones are left out.
    virtual std::optional<Picture> Read(uint8_t* pixels) = 0;
    virtual void Rewind() = 0;

    // Throws std::runtime_error with the reason when it can't be played. What waits for the web ends soon once it `stops`.
    static std::unique_ptr<FilmDecoder> Open(const std::string& address, const std::atomic<bool>& stops);
};

}  // namespace engine
