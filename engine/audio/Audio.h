// The sound system: loads sounds, keeps category volumes and plays what SoundSources ask for.
#pragma once

#include "engine/audio/AlOutput.h"
#include "engine/audio/CueSheet.h"
#include "engine/audio/SoundThread.h"
#include "engine/core/Task.h"

namespace engine {

class Audio : public Tracked {
  public:
    enum class Mode {
        Device,    // the machine's sound device; silent when it has none
        Silent,    // plays nothing, in step with the frames
        Rendered,  // hands every sample to the listener, in step with the frames
    };
    explicit Audio(Mode mode, AlOutput::Listener listener = nullptr);

    // False while the device is being opened.
    bool IsReady() const { return _thread.IsReady(); }
    // See SoundThread.
    bool End() { return _thread.End(); }

    // The sheet stays loaded while somebody holds it; asking for it again shares it. nullptr when it
    // can't be loaded, which the log tells.
    Task<std::shared_ptr<const CueSheet>> LoadCueSheet(std::string name);
    Task<std::shared_ptr<const Sound>> LoadSound(std::string path);

    // 0 to 1; each category begins at 1.
    void SetCategoryVolume(std::string_view category, float volume) { Category(category) = volume; }
    float GetCategoryVolume(std::string_view category) { return Category(category); }

  private:
    friend class SoundSource;

    SoundThread::Open OutputFor(Mode mode, AlOutput::Listener listener);
    std::atomic<float>& Category(std::string_view name);

    SoundClock _clock;
    std::map<std::string, std::atomic<float>, std::less<>> _categories;
    std::map<std::string, std::weak_ptr<const CueSheet>> _sheets;
    std::map<std::string, Task<std::shared_ptr<CueSheet>>> _loading;
    SoundThread _thread;
};

}  // namespace engine
