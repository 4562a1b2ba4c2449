#include "engine/audio/SoundThread.h"

#include <chrono>

#include "engine/audio/SilentOutput.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
using namespace std::chrono_literals;
constexpr auto turnTime = 10ms;
constexpr double renderedAtOnce = 0.05;
constexpr double reopenSeconds = 3;
constexpr auto openingPatience = 2s, endPatience = 1s;
// A sound that is cut off clicks; one that goes in a few milliseconds doesn't.
constexpr double shortestFade = 0.015;
constexpr float slowest = 0.3f;  // at the end of a sound that sinks
}  // namespace

SoundThread::SoundThread(SoundClock& clock, Open open) : _clock(clock), _open(std::move(open)) {
    _playing.reserve(64);
    _orders.reserve(64);
    _given.reserve(64);
    if (clock.IsStepped()) OpenOutput();
    else _running = std::async(std::launch::async, [this] { Run(); });
}

SoundThread::~SoundThread() { End(); }

bool SoundThread::End() {
    {
        std::lock_guard lock(_mutex);
        _quit = true;
    }
    _wake.notify_one();
    return !_running.valid() || _running.wait_for(endPatience) == std::future_status::ready;
}

void SoundThread::Give(SoundOrder order) {
    {
        std::lock_guard lock(_mutex);
        _given.push_back(std::move(order));
    }
    _wake.notify_one();
}

void SoundThread::Step(double seconds) {
    if (!_clock.IsStepped()) return;
    Turn();
    while (seconds > 0) {
        const double part = std::min(seconds, renderedAtOnce);
        _clock.Advance(part);
        _output->Render(_clock.Now());
        Turn();
        seconds -= part;
    }
}

void SoundThread::Run() noexcept {
    OpenOutput();
    std::unique_lock lock(_mutex);
    while (!_quit) {
        lock.unlock();
        Turn();
        lock.lock();
        if (_given.empty()) _wake.wait_for(lock, turnTime);
    }
    lock.unlock();
    _opening = {};  // waits for it
    _output = nullptr;
}

// A sound server that doesn't answer takes half a minute to say so: the game goes on silently meanwhile.
void SoundThread::OpenDevice(std::unique_ptr<SoundOutput> lost) {
    _opening = std::async(_clock.IsStepped() ? std::launch::deferred : std::launch::async,
                          [this, lost = std::move(lost)]() mutable {
                              lost = nullptr;  // devices don't like company
                              return _open();
                          });
}

void SoundThread::OpenOutput() {
    OpenDevice(nullptr);
    if (_opening.wait_for(openingPatience) != std::future_status::timeout) _output = _opening.get();
    if (!_output) {
        LogWarning("No sound device: the game runs silently until there is one");
        _output = std::make_unique<SilentOutput>(_clock);
        _nextOpening = _clock.Now() + reopenSeconds;
    }
    _lastTurn = _clock.Now();
    _ready = true;
}

void SoundThread::Turn() {
    {
        std::lock_guard lock(_mutex);
        _orders.swap(_given);
    }
    for (SoundOrder& order : _orders) CarryOut(order);
    _orders.clear();

    ReplaceLostOutput();
    FollowSuspension();
    const double now = _clock.Now();
    std::erase_if(_playing, [&](Playing& sound) { return !Continue(sound, now - _lastTurn); });
    _lastTurn = now;
}

void SoundThread::CarryOut(SoundOrder& order) {
    auto found = std::find_if(_playing.begin(), _playing.end(),
                              [&](const Playing& sound) { return sound.report == order.report; });
    const std::shared_ptr<SoundReport> report = order.report;

    if (order.kind == SoundOrder::Play) {
        if (found != _playing.end()) {
            found->report = nullptr;
            FadeOut(*found, 0);
        }
        Playing& sound = _playing.emplace_back();
        sound.report = report;
        sound.start = std::move(order.start);
        sound.category = order.category;
        sound.volume = sound.targetVolume = order.volume;
        sound.position = sound.start.seconds;
        report->status = SoundStatus::Playing;
        Begin(sound);
    } else if (found != _playing.end()) {
        Playing& sound = *found;
        const bool pause = order.kind == SoundOrder::Pause;
        switch (order.kind) {
            case SoundOrder::Pause:
            case SoundOrder::Resume:
                if (pause == sound.start.paused) break;
                Hold(sound);
                sound.start.paused = pause;
                if (sound.channel) sound.channel->SetPaused(pause);
                Locate(sound);
                break;
            case SoundOrder::Looping:
                sound.start.looping = order.start.looping;
                if (sound.channel) sound.channel->SetLooping(sound.start.looping);
                break;
            case SoundOrder::Stop:
                FadeOut(sound, order.fadeSeconds);
                sound.sinking = order.sinks;
                break;
            default:
                if (sound.stopping) break;
                if (sound.isNew && order.fadeSeconds == 0) sound.volume = order.volume;  // nobody has heard it yet
                Fade(sound, order.volume, order.fadeSeconds);
        }
    }
    report->order = order.number;
}

void SoundThread::Fade(Playing& sound, float volume, double seconds) {
    sound.targetVolume = volume;
    sound.volumePerSecond = float(std::abs(volume - sound.volume) / std::max(seconds, shortestFade));
}

// Whoever stops it again, as in every frame, doesn't make it last longer.
void SoundThread::FadeOut(Playing& sound, double seconds) {
    const float before = sound.stopping ? sound.volumePerSecond : 0;
    Fade(sound, 0, seconds);
    sound.volumePerSecond = std::max(sound.volumePerSecond, before);
    sound.stopping = true;
}

void SoundThread::Begin(Playing& sound) {
    sound.start.gain = sound.volume * *sound.category;
    try {
        sound.channel = _output->Start(sound.start);
    } catch (const std::exception& error) {
        LogError("A sound can't be decoded (", error.what(), "): it is left out");
        sound.channel = nullptr;
    }
    Locate(sound);
}

// What is reported from now on is averaged anew.
void SoundThread::Hold(Playing& sound) {
    if (sound.heard.IsKnown()) sound.position = _clock.Now() - sound.heard.Value();
    sound.heard.Restart();
}

// Finds out which moment of the sound is heard now.
void SoundThread::Locate(Playing& sound) {
    if (!sound.channel || sound.start.paused) return;
    const auto reported = sound.channel->HeardSince();
    if (_isSuspended && reported) sound.heard.Restart();  // it stands still while the time goes on
    if (reported) sound.heard.Report(*reported);
    else if (!sound.heard.IsKnown()) sound.heard.Report(_clock.Now() - sound.position);
    if (!sound.report) return;
    sound.report->heardSince = sound.heard.Value();
    sound.report->reportedSince = reported.value_or(sound.heard.Value());
}

bool SoundThread::Continue(Playing& sound, double seconds) {
    sound.isNew = false;
    // The device has had a turn to reach silence, so that the sound ends without a click.
    const bool isFaded = sound.stopping && sound.volume == 0;
    const bool isOver = !isFaded && sound.channel && !sound.channel->Update();
    if (isFaded || isOver || !sound.channel) {
        if (sound.report)
            sound.report->status = isFaded ? SoundStatus::Stop : isOver ? SoundStatus::PlayEnd : SoundStatus::Error;
        if (sound.channel) _output->Release(sound.channel);
        return false;
    }

    const float step = sound.volumePerSecond * float(seconds);
    sound.volume = sound.volume < sound.targetVolume ? std::min(sound.volume + step, sound.targetVolume)
                                                     : std::max(sound.volume - step, sound.targetVolume);
    const float gain = sound.volume * *sound.category;
    if (gain != sound.start.gain) sound.channel->SetGain(sound.start.gain = gain);
    if (sound.sinking) sound.channel->SetSpeed(sound.start.speed * std::lerp(slowest, 1.f, sound.volume));
    Locate(sound);
    return true;
}

void SoundThread::FollowSuspension() {
    if (_isSuspended == _wantsSuspension) return;
    _isSuspended = _wantsSuspension;
    for (Playing& sound : _playing) Hold(sound);
    _output->SetSuspended(_isSuspended);
}

void SoundThread::ReplaceLostOutput() {
    if (!_output->IsConnected()) {
        LogWarning("The sound device was lost: the game goes on silently until there is one");
        OpenDevice(std::exchange(_output, nullptr));
        GoOnWith(std::make_unique<SilentOutput>(_clock));
    }
    if (!_opening.valid()) {
        if (_nextOpening == 0 || _clock.Now() < _nextOpening) return;
        OpenDevice(nullptr);
    }
    if (_opening.wait_for(0s) == std::future_status::timeout) return;
    auto device = _opening.get();
    _nextOpening = device ? 0 : _clock.Now() + reopenSeconds;
    if (!device) return;
    LogWarning("There is a sound device now: sounds go on with it");
    GoOnWith(std::move(device));
}

void SoundThread::GoOnWith(std::unique_ptr<SoundOutput> output) {
    _output = std::move(output);
    _isSuspended = false;
    for (Playing& sound : _playing) {
        Hold(sound);
        sound.start.seconds = sound.position;
        Begin(sound);
    }
}

}  // namespace engine
