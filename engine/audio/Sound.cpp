#include "engine/audio/Sound.h"

namespace engine {

namespace {
constexpr int levelsPerSecond = 60;
}

Sound::Sound(FileBytes bytes) : _file(std::move(bytes)) {
    SoundFile decoder(_file);
    _rate = decoder.Rate();
    _channels = decoder.Channels();
    _frames = decoder.Frames();
    if (Seconds() > DecodedUpToSeconds) return;

    _samples.resize(std::size_t(_frames * _channels));
    _frames = decoder.Read(_samples.data(), _frames);
    if (_frames == 0) throw std::runtime_error("no samples");
    _samples.resize(std::size_t(_frames * _channels));
    _file = nullptr;
    MeasureLevels();
}

void Sound::MeasureLevels() {
    const std::size_t window = std::size_t(std::max(_rate / levelsPerSecond, 1) * _channels);
    for (std::size_t begin = 0; begin < _samples.size(); begin += window) {
        const std::size_t end = std::min(begin + window, _samples.size());
        float energy = 0;
        for (std::size_t i = begin; i < end; ++i) energy += _samples[i] * _samples[i];
        // A full sine has an effective value of 0.71.
        _levels.push_back(std::min(1.0f, std::sqrt(energy / float(end - begin)) * 1.4142f));
    }
}

float Sound::LevelAt(double seconds) const {
    const double index = seconds * levelsPerSecond;
    return index >= 0 && index < double(_levels.size()) ? _levels[std::size_t(index)] : 0;
}

void SoundReader::Open(std::shared_ptr<const Sound> newSound, std::int64_t startFrame, LoopRange newLoop) {
    _sound = std::move(newSound);
    _position = std::clamp<std::int64_t>(startFrame, 0, _sound->_frames);
    _loop = newLoop;
    if (_loop.end <= _loop.start || _loop.end > _sound->_frames) _loop = {0, _sound->_frames};
    _stream = nullptr;
    if (_sound->IsStreamed()) {
        _stream = std::make_unique<SoundFile>(_sound->_file);
        if (_position > 0) _stream->Seek(_position);
    }
}

void SoundReader::Close() {
    _sound = nullptr;
    _stream = nullptr;
}

SoundReader::Stretch SoundReader::Read(std::int64_t maxFrames) {
    if (_looping && _position >= _loop.end) {
        _position = _loop.start;
        if (_stream) _stream->Seek(_position);
    }
    const std::int64_t end = _looping ? _loop.end : _sound->_frames;
    std::int64_t count = std::min(maxFrames, end - _position);
    if (count <= 0) return {};

    Stretch stretch{_position, count, nullptr};
    if (_stream) {
        _decoded.resize(std::size_t(maxFrames * _sound->_channels));
        count = stretch.frames = _stream->Read(_decoded.data(), count);
        stretch.samples = _decoded.data();
    } else {
        stretch.samples = _sound->_samples.data() + _position * _sound->_channels;
    }
    _position += count;
    return stretch;
}

}  // namespace engine
