#include "engine/audio/SoundSource.h"

namespace engine {

SoundSource::SoundSource(Audio& audio) : _audio(audio) {}

SoundSource::~SoundSource() { Stop(); }

void SoundSource::SetCue(std::shared_ptr<const Cue> newCue) {
    Stop();
    _cue = std::move(newCue);
    _sound = _cue ? _cue->sound : nullptr;
    _categoryVolume = _cue ? _cue->categoryVolume : nullptr;
    _looping = _cue && _cue->loopStart;
}

void SoundSource::SetSound(std::shared_ptr<const Sound> newSound, std::string_view category) {
    Stop();
    _cue = nullptr;
    _sound = std::move(newSound);
    _categoryVolume = &_audio.Category(category);
    _looping = false;
}

float SoundSource::TotalVolume() const {
    return _cue ? _volume * _cue->volume : _volume;
}

void SoundSource::SetVolume(float newVolume, double fadeSeconds) {
    _volume = newVolume;
    if (_playback) Give(SoundOrder::Volume, fadeSeconds);
}

void SoundSource::SetLoop(bool on) {
    _looping = on;
    if (_playback) Give(SoundOrder::Looping);
}

std::uint32_t SoundSource::Play(double fromSeconds) {
    static std::uint32_t lastPlayback = 0;
    if (!_sound) {
        Stop();
        return 0;
    }
    _playOrder = _timeOrder = Give(SoundOrder::Play, 0, fromSeconds);
    _paused = false;
    _heard = fromSeconds;
    if (++lastPlayback == 0) ++lastPlayback;
    return _playback = lastPlayback;
}

void SoundSource::Pause() {
    if (!_playback || _paused) return;
    HeardSeconds();
    _paused = true;
    _timeOrder = Give(SoundOrder::Pause);
}

void SoundSource::Resume() {
    if (!_playback || !_paused) return;
    _paused = false;
    _timeOrder = Give(SoundOrder::Resume);
}

void SoundSource::Stop(double fadeSeconds, bool sinks) {
    if (!_playback) return;
    Give(SoundOrder::Stop, _paused ? 0 : fadeSeconds, 0, sinks);
    if (fadeSeconds > 0 && !_paused) return;
    _playback = 0;
    _paused = false;
}

SoundStatus SoundSource::Status() const {
    if (!_playback) return SoundStatus::Stop;
    const bool isBegun = std::int32_t(_report->order - _playOrder) >= 0;
    return isBegun ? _report->status.load() : SoundStatus::Prep;
}

bool SoundSource::IsActive() const {
    const SoundStatus status = Status();
    return status == SoundStatus::Prep || status == SoundStatus::Playing;
}

// Whether the reports speak of what plays now.
bool SoundSource::IsLocated() const {
    return _playback && !_paused && std::int32_t(_report->order - _timeOrder) >= 0;
}

double SoundSource::MomentSince(double start) const { return std::min(_audio._clock.Now() - start, _sound->Seconds()); }

double SoundSource::HeardSeconds() {
    if (!IsLocated()) return _heard;
    const double now = MomentSince(_report->heardSince);
    return _heard = _looping ? std::max(now, 0.0) : std::max(now, _heard);
}

double SoundSource::ReportedSeconds() const { return IsLocated() ? MomentSince(_report->reportedSince) : _heard; }

SoundLevel SoundSource::Level() {
    if (!IsActive() || _paused) return {};
    const SoundLevel level = _sound->LevelAt(HeardSeconds());
    return {level.loudness * _volume, level.pitch};
}

std::uint32_t SoundSource::Give(SoundOrder::Kind kind, double fadeSeconds, double fromSeconds, bool sinks) {
    SoundOrder order;
    order.kind = kind;
    order.number = ++_lastOrder;
    order.report = _report;
    order.category = _categoryVolume;
    order.volume = TotalVolume();
    order.fadeSeconds = fadeSeconds;
    order.sinks = sinks;
    order.start.looping = _looping;
    if (kind == SoundOrder::Play) {
        order.start.sound = _sound;
        order.start.seconds = fromSeconds;
        order.start.speed = _speed;
        if (_cue && _cue->loopStart) order.start.loop = {*_cue->loopStart, _cue->loopEnd.value_or(_sound->Frames())};
    }
    _audio._thread.Give(std::move(order));
    return _lastOrder;
}

}  // namespace engine
