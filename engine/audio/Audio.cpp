#include "engine/audio/Audio.h"

#include "engine/audio/SilentOutput.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"

namespace engine {

namespace {

// Reads on another thread while frames go on. A stepped run waits for it instead, so that the same
// run always goes the same way.
template <class Result>
Task<Result> Read(Result (*read)(const std::string&), std::string name, bool wait) {
    if (wait) co_return read(name);
    Task<Result> reading = Workers::Compute([read, name] { return read(name); });
    co_return co_await reading;
}

}  // namespace

Audio::Audio(Mode mode, AlOutput::Listener listener)
    : _clock(mode != Mode::Device), _thread(_clock, OutputFor(mode, std::move(listener))) {
    World& world = World::Current();
    world.At(Phase::Input, this, [this, &world] {
        _thread.Suspend(world.IsPaused());
        _thread.Step(world.time.unscaledDelta);
    });
}

SoundThread::Open Audio::OutputFor(Mode mode, AlOutput::Listener listener) {
    if (mode == Mode::Silent) return [this] { return std::make_unique<SilentOutput>(_clock); };
    return [this, listener = std::move(listener)] { return AlOutput::Open(_clock, listener); };
}

Task<std::shared_ptr<const CueSheet>> Audio::LoadCueSheet(std::string name) {
    if (auto loaded = _sheets[name].lock()) co_return loaded;

    auto found = _loading.find(name);
    if (found == _loading.end()) found = _loading.emplace(name, Read(ReadCueSheet, name, _clock.IsStepped())).first;
    std::shared_ptr<CueSheet> sheet = co_await found->second;
    _loading.erase(name);
    if (sheet) {
        for (Cue& cue : sheet->cues) cue.categoryVolume = &Category(cue.category);
        _sheets[name] = sheet;
    }
    co_return sheet;
}

Task<std::shared_ptr<const Sound>> Audio::LoadSound(std::string path) {
    return Read(ReadSound, std::move(path), _clock.IsStepped());
}

std::atomic<float>& Audio::Category(std::string_view name) {
    auto found = _categories.find(name);
    if (found == _categories.end()) found = _categories.try_emplace(std::string(name), 1.0f).first;
    return found->second;
}

}  // namespace engine
