// Decodes a sound file that lies in memory, piece by piece: playing never waits for storage.
#pragma once

struct sf_private_tag;

namespace engine {

using FileBytes = std::shared_ptr<const std::string>;

class SoundFile {
  public:
    // Throws std::runtime_error when the bytes are no mono or stereo sound.
    explicit SoundFile(FileBytes bytes);
    ~SoundFile();
    SoundFile(const SoundFile&) = delete;

    int Rate() const { return _rate; }
    int Channels() const { return _channels; }
    std::int64_t Frames() const { return _frames; }

    // Returns the frames read, fewer than asked for only at the end.
    std::int64_t Read(float* samples, std::int64_t count);
    void Seek(std::int64_t frame);

  private:
    friend struct SoundFileInput;

    FileBytes _bytes;
    std::int64_t _position = 0;  // of the decoder in the bytes
    sf_private_tag* _decoder = nullptr;
    int _rate = 0, _channels = 0;
    std::int64_t _frames = 0;
};

}  // namespace engine
