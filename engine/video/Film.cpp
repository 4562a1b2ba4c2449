#include "engine/video/Film.h"

#include "engine/video/FilmDecoder.h"

namespace engine {

Film::Film(std::string address) : _address(std::move(address)), _thread([this] { Run(); }) {}

Film::~Film() {
    _stops = true;
    {
        const std::lock_guard lock(_mutex);  // the thread isn't between its question and its sleep
    }
    _changed.notify_all();
    _thread.join();
}

void Film::Run() {
    try {
        const std::unique_ptr<FilmDecoder> film = FilmDecoder::Open(_address, _stops);
        if (FileBytes sound = film->ReadSound()) _sound = std::make_shared<const Sound>(std::move(sound));
        _width = film->Width(), _height = film->Height();
        _state = State::Ready;
        Decode(*film);
    } catch (const std::exception& error) {
        const std::lock_guard lock(_mutex);
        _error = "'" + _address + "' can't be played: " + error.what();
        _state = State::Failed;
        _changed.notify_all();
    }
}

void Film::Decode(FilmDecoder& film) {
    constexpr size_t ahead = 4;
    while (!_stops) {
        std::unique_lock lock(_mutex);
        _changed.wait(lock, [this] { return _stops || _rewinds || (!_isAtEnd && _ahead.size() < ahead); });
        const bool rewinds = std::exchange(_rewinds, false);
        lock.unlock();
        if (_stops) return;
        if (rewinds) film.Rewind();

        const auto pixels = FreePixels();
        const std::optional<FilmDecoder::Picture> picture = film.Read(pixels->data());

        lock.lock();
        if (_rewinds) continue;
        if (picture) {
            _end = picture->end;
            _ahead.push_back({picture->start, {pixels, pixels->data()}});
        } else {
            _isAtEnd = true;
        }
        _changed.notify_all();
    }
}

std::shared_ptr<std::vector<uint8_t>> Film::FreePixels() {
    const auto free = std::ranges::find_if(_pixels, [](auto& pixels) { return pixels.use_count() == 1; });
    std::atomic_thread_fence(std::memory_order_acquire);
    if (free != _pixels.end()) return *free;
    return _pixels.emplace_back(std::make_shared<std::vector<uint8_t>>(size_t(_width) * size_t(_height) * 4));
}

Film::Pixels Film::TakePicture(double seconds, bool waits) {
    Pixels shown;
    std::unique_lock lock(_mutex);
    for (;;) {
        while (!_ahead.empty() && _ahead.front().seconds <= seconds) {
            shown = std::move(_ahead.front().pixels);
            _ahead.pop_front();
        }
        _changed.notify_all();
        if (!waits || _isAtEnd || !_ahead.empty() || _state == State::Failed) return shown;
        if (_changed.wait_for(lock, std::chrono::seconds(5)) == std::cv_status::timeout) return shown;
    }
}

bool Film::IsOver(double seconds) const {
    const std::lock_guard lock(_mutex);
    return _isAtEnd && _ahead.empty() && seconds >= _end;
}

void Film::Rewind() {
    const std::lock_guard lock(_mutex);
    _ahead.clear();
    _isAtEnd = false;
    _rewinds = true;
    _changed.notify_all();
}

}  // namespace engine
