#include "engine/audio/SoundSource.h"

namespace engine {

SoundSource::SoundSource(Audio& audio) : audio(audio) {}

SoundSource::~SoundSource() { Stop(); }

void SoundSource::SetCue(std::shared_ptr<const Cue> newCue) {
    Stop();
    cue = std::move(newCue);
    sound = cue ? cue->sound : nullptr;
    categoryVolume = cue ? cue->categoryVolume : nullptr;
    looping = cue && cue->loopStart;
}

void SoundSource::SetSound(std::shared_ptr<const Sound> newSound, std::string_view category) {
    Stop();
    cue = nullptr;
    sound = std::move(newSound);
    categoryVolume = &audio.Category(category);
    looping = false;
}

float SoundSource::TotalVolume() const {
    if (!cue) return volume;
    return volume * std::lerp(cue->quietVolume.value_or(cue->volume), cue->volume, control);
}

void SoundSource::SetVolume(float newVolume, double fadeSeconds) {
    volume = newVolume;
    if (playback) Give(SoundOrder::Volume, fadeSeconds);
}

void SoundSource::SetControl(float value) {
    constexpr double glideSeconds = 0.5;
    control = std::clamp(value, 0.0f, 1.0f);
    SetVolume(volume, glideSeconds);
}

void SoundSource::SetLoop(bool on) {
    looping = on;
    if (playback) Give(SoundOrder::Looping);
}

std::uint32_t SoundSource::Play(double fromSeconds) {
    static std::uint32_t lastPlayback = 0;
    if (!sound) {
        Stop();
        return 0;
    }
    playOrder = timeOrder = Give(SoundOrder::Play, 0, fromSeconds);
    paused = false;
    heard = fromSeconds;
    if (++lastPlayback == 0) ++lastPlayback;
    return playback = lastPlayback;
}

void SoundSource::Pause() {
    if (!playback || paused) return;
    HeardSeconds();
    paused = true;
    timeOrder = Give(SoundOrder::Pause);
}

void SoundSource::Resume() {
    if (!playback || !paused) return;
    paused = false;
    timeOrder = Give(SoundOrder::Resume);
}

void SoundSource::Stop(double fadeSeconds) {
    if (!playback) return;
    Give(SoundOrder::Stop, paused ? 0 : fadeSeconds);
    if (fadeSeconds > 0 && !paused) return;
    playback = 0;
    paused = false;
}

SoundStatus SoundSource::Status() const {
    if (!playback) return SoundStatus::Stop;
    const bool isBegun = std::int32_t(report->order - playOrder) >= 0;
    return isBegun ? report->status.load() : SoundStatus::Prep;
}

bool SoundSource::IsActive() const {
    const SoundStatus status = Status();
    return status == SoundStatus::Prep || status == SoundStatus::Playing;
}

double SoundSource::HeardSeconds() {
    const bool isReported = std::int32_t(report->order - timeOrder) >= 0;
    if (!playback || paused || !isReported) return heard;
    const double now = std::min(audio.clock.Now() - report->heardSince, sound->Seconds());
    return heard = looping ? std::max(now, 0.0) : std::max(now, heard);
}

float SoundSource::Level() { return IsActive() && !paused ? sound->LevelAt(HeardSeconds()) * volume : 0; }

std::uint32_t SoundSource::Give(SoundOrder::Kind kind, double fadeSeconds, double fromSeconds) {
    SoundOrder order;
    order.kind = kind;
    order.number = ++lastOrder;
    order.report = report;
    order.category = categoryVolume;
    order.volume = TotalVolume();
    order.fadeSeconds = fadeSeconds;
    order.start.looping = looping;
    if (kind == SoundOrder::Play) {
        order.start.sound = sound;
        order.start.seconds = fromSeconds;
        if (cue && cue->loopStart) order.start.loop = {*cue->loopStart, cue->loopEnd.value_or(sound->Frames())};
    }
    audio.thread.Give(std::move(order));
    return lastOrder;
}

}  // namespace engine
