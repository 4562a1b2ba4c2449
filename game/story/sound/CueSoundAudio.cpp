#include "game/story/sound/CueSoundAudio.h"

#include "engine/core/Log.h"

namespace game {

CueSoundAudio::CueSoundAudio(SoundData data, AssetFileReference file, std::unique_ptr<SoundSource> source, float fadeIn)
    : _data(std::move(data)), _file(std::move(file)), _source(std::move(source)), _fadeIn(fadeIn) {}

bool CueSoundAudio::Update(float seconds, float groupVolume) {
    if (_isBegun) _fadeTime += seconds;
    const float fade = _fadeTime < _fadeIn ? _fadeTime / _fadeIn : 1;
    const float volume = fade * _data.Volume() * groupVolume;
    isNew = false;
    if (!_isBegun) return !_isStopping && (_isHeld || !_file->IsLoaded() || Begin(volume));
    // The source fades out by itself, evenly even where frames are not.
    if (!_isStopping && volume != _volume) _source->SetVolume(_volume = volume, seconds);
    return _source->IsActive();
}

bool CueSoundAudio::Begin(float volume) {
    const std::shared_ptr<const Cue> cue = _file->Sound();
    if (!cue) {
        if (_data.isLoop) return true;  // music that the network has lost may come later
        LogWarning("The story's sound ", _file->FileName(), " is left out: no cue sheet has it");
        return false;
    }
    _source->SetCue(cue);
    _source->SetLoop(_data.isLoop);
    _source->SetVolume(_volume = volume);
    _isBegun = true;
    return _source->Play() != 0;
}

void CueSoundAudio::Hold(bool isHeld) {
    _isHeld = isHeld;
    isHeld ? _source->Pause() : _source->Resume();
}

void CueSoundAudio::Stop(float fade) {
    if (_isStopping && fade > 0) return;
    _isStopping = true;
    _source->Stop(fade);
}

}  // namespace game
