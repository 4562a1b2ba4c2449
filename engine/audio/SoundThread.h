// Keeps the sounds going. With a device it works on a thread of its own, so that no frame ever waits
// for sound and no sound for a frame; with a stepped clock it works inside Step.
#pragma once

#include <atomic>
#include <condition_variable>
#include <future>
#include <mutex>

#include "engine/audio/SoundOutput.h"
#include "engine/audio/SteadyStart.h"

namespace engine {

enum class SoundStatus { Stop, Prep, Playing, PlayEnd, Error };

// What the thread tells the source about the sound it plays.
struct SoundReport {
    std::atomic<std::uint32_t> order = 0;  // the last one carried out
    std::atomic<SoundStatus> status = SoundStatus::Stop;
    std::atomic<double> heardSince = 0;
    std::atomic<double> reportedSince = 0;  // as the output said last; off by milliseconds
};

struct SoundOrder {
    enum Kind { Play, Pause, Resume, Stop, Volume, Looping };

    Kind kind = Stop;
    std::uint32_t number = 0;
    std::shared_ptr<SoundReport> report;  // names the source
    SoundStart start;                     // Play; `looping` also for Looping
    const std::atomic<float>* category = nullptr;
    float volume = 1;
    double fadeSeconds = 0;  // Stop, Volume
    bool sinks = false;      // Stop
};

class SoundThread {
  public:
    // Opens the device; nullptr when there is none.
    using Open = std::function<std::unique_ptr<SoundOutput>()>;

    SoundThread(SoundClock& clock, Open open);
    ~SoundThread();

    // True once sounds can be played, on a device or silently.
    bool IsReady() const { return _ready; }
    void Give(SoundOrder order);
    // While the game is in the background.
    void Suspend(bool on) { _wantsSuspension = on; }
    // False when a sound server that doesn't answer holds it up. That takes half a minute or longer; whoever destroys
    // this waits for it.
    bool End();
    void Step(double seconds);

  private:
    struct Playing {
        std::shared_ptr<SoundReport> report;  // none once its source plays something else
        SoundStart start;
        SoundChannel* channel = nullptr;
        const std::atomic<float>* category = nullptr;
        float volume = 1, targetVolume = 1, volumePerSecond = 0;
        bool isNew = true, stopping = false, sinking = false;
        double position = 0;  // seconds into the sound, where it was started, paused or moved
        SteadyStart heard;
    };

    void Run() noexcept;
    void Turn();
    void OpenDevice(std::unique_ptr<SoundOutput> lost);
    void OpenOutput();
    void CarryOut(SoundOrder& order);
    void Fade(Playing& sound, float volume, double seconds);
    void FadeOut(Playing& sound, double seconds);
    void Begin(Playing& sound);
    void Hold(Playing& sound);
    void Locate(Playing& sound);
    bool Continue(Playing& sound, double seconds);
    void ReplaceLostOutput();
    void GoOnWith(std::unique_ptr<SoundOutput> output);
    void FollowSuspension();

    SoundClock& _clock;
    Open _open;
    std::unique_ptr<SoundOutput> _output;
    std::future<std::unique_ptr<SoundOutput>> _opening;
    double _nextOpening = 0;  // when a missing device is looked for again
    double _lastTurn = 0;
    std::vector<Playing> _playing;
    std::vector<SoundOrder> _orders;  // being carried out

    bool _isSuspended = false;

    std::atomic<bool> _ready = false, _wantsSuspension = false;
    std::mutex _mutex;  // held only to pass orders on
    std::condition_variable _wake;
    std::vector<SoundOrder> _given;
    bool _quit = false;
    std::future<void> _running;
};

}  // namespace engine
