// A sound ready to be played, any number of times at once. Short plain ones lie decoded in memory; long ones and
// compressed ones (music, voices) are decoded while they play.
#pragma once

#include "engine/audio/SoundFile.h"
#include "engine/audio/SoundLevels.h"

namespace engine {

class Sound {
  public:
    static constexpr double DecodedUpToSeconds = 12;

    // Decodes on the calling thread. Throws std::runtime_error when the bytes are no sound.
    explicit Sound(FileBytes file);

    int Rate() const { return _rate; }
    int Channels() const { return _channels; }
    std::int64_t Frames() const { return _frames; }
    double Seconds() const { return double(_frames) / _rate; }
    bool IsStreamed() const { return _samples.empty(); }

    // How it is around that moment. Of a long sound what has been played is known.
    SoundLevel LevelAt(double seconds) const { return _levels->At(seconds); }

  private:
    friend class SoundReader;

    FileBytes _file;  // none once decoded
    int _rate, _channels;
    std::int64_t _frames;
    std::vector<float> _samples;           // channels interleaved
    std::unique_ptr<SoundLevels> _levels;  // grows while a stream is read
};

// The frames that a looping sound repeats.
struct LoopRange {
    std::int64_t start = 0, end = 0;
};

// Reads one playing of a sound from its start position to its end, through its loop.
class SoundReader {
  public:
    void Open(std::shared_ptr<const Sound> sound, std::int64_t startFrame, LoopRange loop);
    void Close();
    void SetLooping(bool on) { _looping = on; }

    // An unbroken stretch of the sound: it ends where the loop jumps back. No frames: it is over.
    struct Stretch {
        std::int64_t startFrame = 0, frames = 0;
        const float* samples = nullptr;  // valid until the next call
    };
    Stretch Read(std::int64_t maxFrames);

  private:
    std::shared_ptr<const Sound> _sound;
    std::unique_ptr<SoundFile> _stream;
    std::vector<float> _decoded;
    std::int64_t _position = 0;
    LoopRange _loop;
    bool _looping = false;
};

}  // namespace engine
