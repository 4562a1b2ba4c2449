#include "engine/audio/Sound.h"

namespace engine {

Sound::Sound(FileBytes bytes) : _file(std::move(bytes)) {
    SoundFile decoder(_file);
    _rate = decoder.Rate();
    _channels = decoder.Channels();
    _frames = decoder.Frames();
    _levels = std::make_unique<SoundLevels>(_rate, _channels, _frames);
    // What is compressed stays so, too: a story has hundreds of voices, and each is heard once.
    if (Seconds() > DecodedUpToSeconds || _file->starts_with("OggS")) return;

    _samples.resize(std::size_t(_frames * _channels));
    _frames = decoder.Read(_samples.data(), _frames);
    if (_frames == 0) throw std::runtime_error("no samples");
    _samples.resize(std::size_t(_frames * _channels));
    _file = nullptr;
    _levels->Add(0, _samples.data(), _frames);
}

void SoundReader::Open(std::shared_ptr<const Sound> newSound, std::int64_t startFrame, LoopRange newLoop) {
    _sound = std::move(newSound);
    _position = std::clamp<std::int64_t>(startFrame, 0, _sound->_frames);
    _loop = newLoop;
    if (_loop.start < 0 || _loop.end <= _loop.start || _loop.end > _sound->_frames) _loop = {0, _sound->_frames};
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
        _sound->_levels->Add(_position, _decoded.data(), count);
    } else {
        stretch.samples = _sound->_samples.data() + _position * _sound->_channels;
    }
    _position += count;
    return stretch;
}

}  // namespace engine
