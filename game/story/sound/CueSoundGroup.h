// Sounds of a story that share a volume: its music, ambience, voices or noises. They are told apart by label.
#pragma once

#include "game/story/sound/CueSoundAudio.h"

namespace game {

// A volume that glides to where it is to be, within about so many seconds.
class SmoothValue {
  public:
    explicit SmoothValue(float value = 1) : target(value), _current(value) {}
    float target;
    float Step(float seconds, float smoothSeconds);

  private:
    float _current, _speed = 0;
};

class CueSoundGroup {
  public:
    CueSoundGroup(std::string name, bool isDucked) : isDucked(isDucked), _name(std::move(name)) {}
    const std::string& Name() const { return _name; }

    void Play(std::unique_ptr<CueSoundAudio> sound, float fadeOut);

    using Test = std::function<bool(const CueSoundAudio&)>;
    static bool All(const CueSoundAudio&) { return true; }
    void Stop(float fade, const Test& test = All);
    void Hold(bool isHeld, const Test& test);  // they wait, and go on where they were
    // The first that passes.
    const CueSoundAudio* Find(const Test& test) const;

    // One frame; the factor is what makes a sound louder or softer beside the group's volume.
    void Update(float seconds, const std::function<float(const SoundData&)>& factor);

    // By the story, saved with it.
    float Volume() const { return _volume.target; }
    void SetVolume(float volume, float fade);
    void Write(BinaryWriter& writer) const;

    float masterVolume = 1;  // by the reader
    const bool isDucked;     // steps back while somebody speaks

  private:
    std::string _name;
    SmoothValue _volume;
    float _volumeFade = 0;
    std::vector<std::unique_ptr<CueSoundAudio>> _sounds;
};

}  // namespace game
