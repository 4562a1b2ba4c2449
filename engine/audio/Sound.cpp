#include "engine/audio/Sound.h"

namespace engine {

namespace {
constexpr int LevelsPerSecond = 60;
}

Sound::Sound(FileBytes bytes) : file(std::move(bytes)) {
    SoundFile decoder(file);
    rate = decoder.Rate();
    channels = decoder.Channels();
    frames = decoder.Frames();
    if (Seconds() > DecodedUpToSeconds) return;

    samples.resize(std::size_t(frames * channels));
    frames = decoder.Read(samples.data(), frames);
    if (frames == 0) throw std::runtime_error("no samples");
    samples.resize(std::size_t(frames * channels));
    file = nullptr;
    MeasureLevels();
}

void Sound::MeasureLevels() {
    const std::size_t window = std::size_t(std::max(rate / LevelsPerSecond, 1) * channels);
    for (std::size_t begin = 0; begin < samples.size(); begin += window) {
        const std::size_t end = std::min(begin + window, samples.size());
        float energy = 0;
        for (std::size_t i = begin; i < end; ++i) energy += samples[i] * samples[i];
        // A full sine has an effective value of 0.71.
        levels.push_back(std::min(1.0f, std::sqrt(energy / float(end - begin)) * 1.4142f));
    }
}

float Sound::LevelAt(double seconds) const {
    const double index = seconds * LevelsPerSecond;
    return index >= 0 && index < double(levels.size()) ? levels[std::size_t(index)] : 0;
}

void SoundReader::Open(std::shared_ptr<const Sound> newSound, std::int64_t startFrame, LoopRange newLoop) {
    sound = std::move(newSound);
    position = std::clamp<std::int64_t>(startFrame, 0, sound->frames);
    loop = newLoop;
    if (loop.end <= loop.start || loop.end > sound->frames) loop = {0, sound->frames};
    stream = nullptr;
    if (sound->IsStreamed()) {
        stream = std::make_unique<SoundFile>(sound->file);
        if (position > 0) stream->Seek(position);
    }
}

void SoundReader::Close() {
    sound = nullptr;
    stream = nullptr;
}

SoundReader::Stretch SoundReader::Read(std::int64_t maxFrames) {
    if (looping && position >= loop.end) {
        position = loop.start;
        if (stream) stream->Seek(position);
    }
    const std::int64_t end = looping ? loop.end : sound->frames;
    std::int64_t count = std::min(maxFrames, end - position);
    if (count <= 0) return {};

    Stretch stretch{position, count, nullptr};
    if (stream) {
        decoded.resize(std::size_t(maxFrames * sound->channels));
        count = stretch.frames = stream->Read(decoded.data(), count);
        stretch.samples = decoded.data();
    } else {
        stretch.samples = sound->samples.data() + position * sound->channels;
    }
    position += count;
    return stretch;
}

}  // namespace engine
