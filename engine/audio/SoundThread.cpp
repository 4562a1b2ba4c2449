#include "engine/audio/SoundThread.h"

#include <chrono>

#include "engine/audio/SilentOutput.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
constexpr auto TurnTime = std::chrono::milliseconds(10);
constexpr double RenderedAtOnce = 0.05;
constexpr double ReopenSeconds = 3;
// A sound that is cut off clicks; one that goes in a few milliseconds doesn't.
constexpr double ShortestFade = 0.015;
}  // namespace

SoundThread::SoundThread(SoundClock& clock, Open open) : clock(clock), open(std::move(open)) {
    playing.reserve(64);
    orders.reserve(64);
    given.reserve(64);
    if (clock.IsStepped()) OpenOutput();
    else thread = std::thread([this] { Run(); });
}

SoundThread::~SoundThread() {
    if (!thread.joinable()) return;
    {
        std::lock_guard lock(mutex);
        quit = true;
    }
    wake.notify_one();
    thread.join();
}

void SoundThread::Give(SoundOrder order) {
    {
        std::lock_guard lock(mutex);
        given.push_back(std::move(order));
    }
    wake.notify_one();
}

void SoundThread::Step(double seconds) {
    if (!clock.IsStepped()) return;
    Turn();
    while (seconds > 0) {
        const double part = std::min(seconds, RenderedAtOnce);
        clock.Advance(part);
        output->Render(clock.Now());
        Turn();
        seconds -= part;
    }
}

void SoundThread::Run() {
    OpenOutput();
    std::unique_lock lock(mutex);
    while (!quit) {
        lock.unlock();
        Turn();
        lock.lock();
        if (given.empty()) wake.wait_for(lock, TurnTime);
    }
    lock.unlock();
    output = nullptr;
}

void SoundThread::OpenOutput() {
    output = open();
    if (!output) {
        LogWarning("No sound device: the game runs silently");
        output = std::make_unique<SilentOutput>(clock);
    }
    lastTurn = clock.Now();
    ready = true;
}

void SoundThread::Turn() {
    {
        std::lock_guard lock(mutex);
        orders.swap(given);
    }
    for (SoundOrder& order : orders) CarryOut(order);
    orders.clear();

    ReplaceLostOutput();
    FollowSuspension();
    const double now = clock.Now();
    std::erase_if(playing, [&](Playing& sound) { return !Continue(sound, now - lastTurn); });
    lastTurn = now;
}

void SoundThread::CarryOut(SoundOrder& order) {
    auto found = std::find_if(playing.begin(), playing.end(),
                              [&](const Playing& sound) { return sound.report == order.report; });
    const std::shared_ptr<SoundReport> report = order.report;

    if (order.kind == SoundOrder::Play) {
        if (found != playing.end()) {
            found->report = nullptr;
            FadeOut(*found, 0);
        }
        Playing& sound = playing.emplace_back();
        sound.report = report;
        sound.start = std::move(order.start);
        sound.category = order.category;
        sound.volume = sound.targetVolume = order.volume;
        sound.position = sound.start.seconds;
        report->status = SoundStatus::Playing;
        Begin(sound);
    } else if (found != playing.end()) {
        Playing& sound = *found;
        const bool pause = order.kind == SoundOrder::Pause;
        switch (order.kind) {
            case SoundOrder::Pause:
            case SoundOrder::Resume:
                if (pause == sound.start.paused) break;
                if (pause) sound.position = clock.Now() - sound.heard.Value();
                sound.start.paused = pause;
                if (sound.channel) sound.channel->SetPaused(pause);
                sound.heard.Restart();
                Locate(sound);
                break;
            case SoundOrder::Looping:
                sound.start.looping = order.start.looping;
                if (sound.channel) sound.channel->SetLooping(sound.start.looping);
                break;
            case SoundOrder::Stop: FadeOut(sound, order.fadeSeconds); break;
            default:
                if (!sound.stopping) Fade(sound, order.volume, order.fadeSeconds);
        }
    }
    report->order = order.number;
}

void SoundThread::Fade(Playing& sound, float volume, double seconds) {
    sound.targetVolume = volume;
    sound.volumePerSecond = float(std::abs(volume - sound.volume) / std::max(seconds, ShortestFade));
}

void SoundThread::FadeOut(Playing& sound, double seconds) {
    Fade(sound, 0, seconds);
    sound.stopping = true;
}

void SoundThread::Begin(Playing& sound) {
    sound.start.gain = sound.volume * *sound.category;
    try {
        sound.channel = output->Start(sound.start);
    } catch (const std::exception& error) {
        LogError("A sound can't be decoded (", error.what(), "): it is left out");
        sound.channel = nullptr;
    }
    sound.heard.Restart();
    Locate(sound);
}

// Finds out which moment of the sound is heard now.
void SoundThread::Locate(Playing& sound) {
    if (!sound.channel || sound.start.paused) return;
    if (isSuspended) sound.heard.Restart();  // it stands still while the time goes on
    if (const auto heardSince = sound.channel->HeardSince()) sound.heard.Report(*heardSince);
    else if (!sound.heard.IsKnown()) sound.heard.Report(clock.Now() - sound.position);
    if (sound.report) sound.report->heardSince = sound.heard.Value();
}

bool SoundThread::Continue(Playing& sound, double seconds) {
    // The device has had a turn to reach silence, so that the sound ends without a click.
    const bool isFaded = sound.stopping && sound.volume == 0;
    const bool isOver = !isFaded && sound.channel && !sound.channel->Update();
    if (isFaded || isOver || !sound.channel) {
        if (sound.report)
            sound.report->status = isFaded ? SoundStatus::Stop : isOver ? SoundStatus::PlayEnd : SoundStatus::Error;
        if (sound.channel) output->Release(sound.channel);
        return false;
    }

    const float step = sound.volumePerSecond * float(seconds);
    sound.volume = sound.volume < sound.targetVolume ? std::min(sound.volume + step, sound.targetVolume)
                                                     : std::max(sound.volume - step, sound.targetVolume);
    const float gain = sound.volume * *sound.category;
    if (gain != sound.start.gain) sound.channel->SetGain(sound.start.gain = gain);
    Locate(sound);
    return true;
}

void SoundThread::FollowSuspension() {
    if (isSuspended == wantsSuspension) return;
    isSuspended = wantsSuspension;
    output->SetSuspended(isSuspended);
    for (Playing& sound : playing) sound.heard.Restart();
}

void SoundThread::ReplaceLostOutput() {
    const double now = clock.Now();
    const bool isLost = !output->IsConnected();
    if (!isLost && (nextOpening == 0 || now < nextOpening)) return;

    for (Playing& sound : playing)
        if (!sound.start.paused && sound.heard.IsKnown()) sound.position = now - sound.heard.Value();
    if (isLost) output = nullptr;  // before the next one is opened: devices don't like company
    auto device = open();
    nextOpening = device ? 0 : now + ReopenSeconds;
    if (!device && !isLost) return;

    LogWarning(!isLost  ? "There is a sound device again: sounds go on with it"
               : device ? "The sound device was lost: sounds go on with the next one"
                        : "The sound device was lost: the game goes on silently until there is one");
    output = device ? std::move(device) : std::make_unique<SilentOutput>(clock);
    isSuspended = false;
    for (Playing& sound : playing) {
        sound.start.seconds = sound.position;
        Begin(sound);
    }
}

}  // namespace engine
