// A film that a thread of its own decodes: the sound when it is opened, each picture shortly before it is shown.
#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/audio/Sound.h"

namespace engine {

class FilmDecoder;

class Film {
  public:
    // MP4 or WebM: a file's path, an address of the web, or one in the content.
    explicit Film(std::string address);
    ~Film();

    enum class State { Opening, Ready, Failed };
    State GetState() const { return _state; }
    // Once it has failed: which film, and why.
    const std::string& Error() const { return _error; }

    // Once it is ready.
    int Width() const { return _width; }
    int Height() const { return _height; }
    const std::shared_ptr<const Sound>& GetSound() const { return _sound; }  // none: it is silent

    // Laid out as in an Image.
    using Pixels = std::shared_ptr<const uint8_t>;
    // What shows from now on at this moment; none while that is the same as before. `waits` for the decoder, where
    // frames cost no time.
    Pixels TakePicture(double seconds, bool waits);
    bool IsOver(double seconds) const;
    void Rewind();

  private:
    struct Picture {
        double seconds;
        Pixels pixels;
    };
    void Run();
    void Decode(FilmDecoder& film);
    std::shared_ptr<std::vector<uint8_t>> FreePixels();

    std::string _address, _error;
    std::atomic<State> _state = State::Opening;
    int _width = 0, _height = 0;
    std::shared_ptr<const Sound> _sound;
    std::vector<std::shared_ptr<std::vector<uint8_t>>> _pixels;  // used again when nobody shows them

    mutable std::mutex _mutex;  // for what follows
    std::condition_variable _changed;
    std::deque<Picture> _ahead;
    double _end = 0;  // of the last picture decoded
    bool _isAtEnd = false, _rewinds = false;

    std::atomic<bool> _stops = false;
    std::thread _thread;
};

}  // namespace engine
