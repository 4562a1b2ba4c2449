#include "engine/video/MoviePlayer.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"
#include "engine/video/Film.h"

namespace engine {

void MoviePlayer::Play(const std::string& address) {
    Stop();
    _film = std::make_shared<Film>(address);
}

void MoviePlayer::SetVolume(float volume) {
    if (volume == _volume) return;
    _volume = volume;
    if (_source) _source->SetVolume(volume);
}

void MoviePlayer::Stop() {
    if (!_film) return;
    if (_source) _source->Stop();
    // Whatever it is told, FFmpeg waits for a name server that keeps silent.
    if (_film->GetState() == Film::State::Opening) std::thread([film = std::move(_film)] {}).detach();
    _film = nullptr;
    _texture = nullptr;
    _seconds = 0;
    _isOver = false;
    SetTexture(nullptr);
}

// The film has been opened.
void MoviePlayer::Begin() {
    _texture = std::make_shared<FrameTexture>(_film->Width(), _film->Height());
    Audio* audio = GetScene().container.TryGet<Audio>();
    if (!audio || !_film->GetSound()) return;
    if (!_source) _source = std::make_unique<SoundSource>(*audio);
    _source->SetSound(_film->GetSound(), _category);
    _source->SetVolume(_volume);
    _source->Play();
}

void MoviePlayer::Update() {
    if (!IsPlaying()) return;
    // Without a window frames cost no time, but films are decoded in real time.
    const bool waits = !Screen::Current() || Screen::Current()->IsHeadless();
    if (waits && _film->GetState() == Film::State::Opening) _film->TakePicture(-1, true);
    if (_film->GetState() == Film::State::Opening) return;
    if (_film->GetState() == Film::State::Failed) {
        LogWarning(_film->Error());
        return End();
    }
    if (!_texture) Begin();
    else _seconds += World::Current().time.unscaledDelta;
    // The sound leads as long as there is some.
    if (_source && _source->IsActive()) _seconds = _source->HeardSeconds();

    if (Film::Pixels picture = _film->TakePicture(_seconds, waits)) {
        _texture->Show(std::move(picture));
        if (!GetSprite() || GetSprite()->texture != _texture) SetTexture(_texture);
    }
    if (!_film->IsOver(_seconds)) return;
    if (!_repeats) return End();
    _film->Rewind();
    _seconds = 0;
    if (_source && _film->GetSound()) _source->Play();
}

void MoviePlayer::End() {
    _isOver = true;
    Ended.Raise();
}

}  // namespace engine
