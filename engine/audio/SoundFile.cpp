#include "engine/audio/SoundFile.h"

#include <sndfile.h>

#include <cstring>

namespace engine {

struct SoundFileInput {
    static SoundFile& From(void* file) { return *static_cast<SoundFile*>(file); }

    static sf_count_t Length(void* file) { return sf_count_t(From(file)._bytes->size()); }

    static sf_count_t Seek(sf_count_t offset, int whence, void* file) {
        SoundFile& self = From(file);
        std::int64_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? self._position : Length(file);
        return self._position = std::clamp<std::int64_t>(from + offset, 0, Length(file));
    }

    static sf_count_t Read(void* target, sf_count_t count, void* file) {
        SoundFile& self = From(file);
        count = std::min<sf_count_t>(count, Length(file) - self._position);
        std::memcpy(target, self._bytes->data() + self._position, std::size_t(count));
        self._position += count;
        return count;
    }

    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t Tell(void* file) { return From(file)._position; }
};

SoundFile::SoundFile(FileBytes source) : _bytes(std::move(source)) {
    SF_VIRTUAL_IO input{SoundFileInput::Length, SoundFileInput::Seek, SoundFileInput::Read, SoundFileInput::Write,
                        SoundFileInput::Tell};
    SF_INFO info{};
    _decoder = sf_open_virtual(&input, SFM_READ, &info, this);
    if (!_decoder) throw std::runtime_error(sf_strerror(nullptr));
    if (info.channels > 2 || info.samplerate <= 0 || info.frames <= 0) {
        sf_close(_decoder);
        throw std::runtime_error("neither a mono nor a stereo sound");
    }
    _rate = info.samplerate;
    _channels = info.channels;
    _frames = info.frames;
}

SoundFile::~SoundFile() { sf_close(_decoder); }

std::int64_t SoundFile::Read(float* samples, std::int64_t count) { return sf_readf_float(_decoder, samples, count); }

void SoundFile::Seek(std::int64_t frame) { sf_seek(_decoder, frame, SEEK_SET); }

}  // namespace engine
