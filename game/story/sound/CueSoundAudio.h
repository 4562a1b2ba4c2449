// One sound of a story, from its request to its end: it waits for its file, plays, and perhaps fades out.
#pragma once

#include "engine/audio/SoundSource.h"
#include "game/story/sound/SoundData.h"

namespace game {

class CueSoundAudio {
  public:
    CueSoundAudio(SoundData data, AssetFileReference file, std::unique_ptr<SoundSource> source, float fadeIn);

    const SoundData& Data() const { return _data; }

    // One frame; the volume is that of its group. False once it is over.
    bool Update(float seconds, float volume);
    // A fade that runs already goes on to its end, unless this one is to be silent at once.
    void Stop(float fade);
    void Hold(bool isHeld);
    bool IsHeld() const { return _isHeld; }

    bool IsPlaying() const { return !_isStopping; }
    bool IsEnding() const { return _isStopping || !_data.isLoop; }
    SoundLevel Level() const { return _source->Level(); }

    bool isReplaced = false;  // a newer sound has taken its place
    bool isNew = true;        // began in this frame

  private:
    bool Begin(float volume);

    SoundData _data;
    AssetFileReference _file;
    std::unique_ptr<SoundSource> _source;
    float _fadeIn, _fadeTime = 0;
    float _volume = 0;  // as the source has it
    bool _isBegun = false, _isStopping = false, _isHeld = false;
};

}  // namespace game
