#include "game/sound/PlayingSound.h"

#include "game/sound/PooledSound.h"

namespace game {

PlayingSound::PlayingSound(std::shared_ptr<PooledSound> sound) : _sound(std::move(sound)), _playing(_sound->playing) {}

bool PlayingSound::IsCurrent() const { return _sound && _sound->playing == _playing; }

bool PlayingSound::IsPlaying() const { return IsCurrent() && _sound->IsBusy(); }

void PlayingSound::Stop(int mode) {
    if (IsCurrent()) _sound->Stop(mode);
}

void PlayingSound::SetVolume(float volume, double fadeSeconds) {
    if (IsCurrent()) _sound->source.SetVolume(volume, fadeSeconds);
}

SoundLevel PlayingSound::Level() const { return IsCurrent() ? _sound->source.Level() : SoundLevel(); }

}  // namespace game
