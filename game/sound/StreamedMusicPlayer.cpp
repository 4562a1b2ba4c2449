#include "game/sound/StreamedMusicPlayer.h"

namespace game {

Task<bool> StreamedMusicPlayer::Initialize(const MusicAsset& music) {
    TempoMap tempoMap = music.CreateTempoMap();
    std::shared_ptr<const Sound> sound = co_await _audio->LoadSound(music.file);
    if (!sound) co_return false;

    if (!_source) _source.emplace(*_audio);
    _song = std::move(sound);
    _source->SetSound(_song, "LIVE_MUSIC");
    clock.tempoMap = std::move(tempoMap);
    clock.rawSeconds = clock.currentBeat = -1;
    co_return true;
}

void StreamedMusicPlayer::Play(std::int64_t startMs) {
    if (_source) _source->Play(double(startMs) / 1000);
}

void StreamedMusicPlayer::Stop() {
    if (_source) _source->Stop();
}

void StreamedMusicPlayer::Pause() {
    if (_source) _source->Pause();
}

// The song itself stands still at once, so that it can go on from there.
void StreamedMusicPlayer::BreakOff() {
    constexpr double sinkingSeconds = 1.2;
    Pause();
    if (!_source) return;
    if (!_sinking) _sinking.emplace(*_audio);
    _sinking->SetSound(_song, "LIVE_MUSIC");
    _sinking->Play(_source->HeardSeconds());
    _sinking->Sink(sinkingSeconds);
}

void StreamedMusicPlayer::Resume() {
    if (_source) _source->Resume();
}

MusicPlayerState StreamedMusicPlayer::GetPlayerState() const {
    switch (_source ? _source->Status() : SoundStatus::Stop) {
        case SoundStatus::Stop: return MusicPlayerState::Stop;
        case SoundStatus::Prep: return MusicPlayerState::Prep;
        case SoundStatus::Playing: return _source->IsPaused() ? MusicPlayerState::Pause : MusicPlayerState::Playing;
        case SoundStatus::PlayEnd: return MusicPlayerState::PlayEnd;
        case SoundStatus::Error: return MusicPlayerState::Error;
    }
    return MusicPlayerState::Unknown;
}

std::int64_t StreamedMusicPlayer::GetLength() const {
    const Sound* song = _source ? _source->GetSound() : nullptr;
    return song ? song->Frames() * 1000 / song->Rate() : 0;
}

int StreamedMusicPlayer::GetSamplingRate() const {
    const Sound* song = _source ? _source->GetSound() : nullptr;
    return song ? song->Rate() : 0;
}

void StreamedMusicPlayer::UpdateMusicTime() {
    if (_source) clock.rawSeconds = float(_source->HeardSeconds());
    clock.UpdateBeat();
}

}  // namespace game
