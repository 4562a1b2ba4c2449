#include "main/Recording.h"

#include <stdexcept>

#include "engine/audio/AlOutput.h"

Recording::Recording(const std::filesystem::path& path) : _file(path, std::ios::binary) {
    if (!_file) throw std::runtime_error("the recording " + path.string() + " can't be written");
    WriteHeader();
}

Recording::~Recording() {
    _file.seekp(0);
    WriteHeader();  // the sizes are known now
}

void Recording::Add(std::span<const float> samples) {
    _file.write(reinterpret_cast<const char*>(samples.data()), std::streamsize(samples.size_bytes()));
    _bytes += uint32_t(samples.size_bytes());
}

void Recording::WriteHeader() {
    constexpr uint32_t rate = engine::AlOutput::RenderedRate, frame = 2 * sizeof(float);
    const struct {
        char riff[4] = {'R', 'I', 'F', 'F'};
        uint32_t rest;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        uint32_t formatSize = 16;
        uint16_t format = 3, channels = 2;  // 3: floats
        uint32_t framesPerSecond = rate, bytesPerSecond = rate * frame;
        uint16_t frameSize = frame, bits = 32;
        char data[4] = {'d', 'a', 't', 'a'};
        uint32_t size;
    } header{.rest = _bytes + 36, .size = _bytes};
    _file.write(reinterpret_cast<const char*>(&header), sizeof header);
}
