#include "engine/audio/AlOutput.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <cstdlib>

#include "engine/core/Assets.h"

namespace engine {

// Every sound is fed as a queue of short buffers, whether it lies decoded in memory or not: start
// positions, loops and the move to another device then work alike for all.
class AlOutput::Channel : public SoundChannel {
  public:
    explicit Channel(const SoundClock& clock) : clock(clock) {
        alGenSources(1, &source);
        alGenBuffers(BufferCount, buffers.data());
        alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
        usable = alGetError() == AL_NO_ERROR;
    }

    ~Channel() override {
        alDeleteSources(1, &source);
        alDeleteBuffers(BufferCount, buffers.data());
    }

    bool IsUsable() const { return usable; }

    void Open(const SoundStart& start) {
        rate = start.sound->Rate();
        stereo = start.sound->Channels() == 2;
        reader.Open(start.sound, std::int64_t(std::llround(start.seconds * rate)), start.loop);
        reader.SetLooping(start.looping);
        paused = start.paused;
        queued = 0;
        SetGain(start.gain);
        for (ALuint buffer : buffers) Feed(buffer);
        if (!paused) alSourcePlay(source);
    }

    void Close() {
        alSourceStop(source);
        alSourcei(source, AL_BUFFER, 0);
        reader.Close();
    }

    void SetGain(float gain) override { alSourcef(source, AL_GAIN, gain); }
    void SetLooping(bool on) override { reader.SetLooping(on); }

    void SetPaused(bool on) override {
        if (on == paused) return;
        paused = on;
        on ? alSourcePause(source) : alSourcePlay(source);
    }

    bool Update() override {
        ALint processed = 0, state = 0;
        alGetSourcei(source, AL_BUFFERS_PROCESSED, &processed);
        for (; processed > 0 && queued > 0; --processed) {
            ALuint buffer = 0;
            alSourceUnqueueBuffers(source, 1, &buffer);
            std::rotate(queue.begin(), queue.begin() + 1, queue.begin() + queued--);
            Feed(buffer);
        }
        if (queued == 0) return false;
        // A queue that ran dry stops by itself; what was fed since must be started again.
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        if (state == AL_STOPPED && !paused) alSourcePlay(source);
        return true;
    }

    std::optional<double> HeardSince() override {
        const double before = clock.Now();
        std::array<ALint64SOFT, 2> offsetAndLatency{};
        alGetSourcei64vSOFT(source, AL_SAMPLE_OFFSET_LATENCY_SOFT, offsetAndLatency.data());
        const double now = clock.Now();
        if (now - before > 0.001) return std::nullopt;  // held up in between: the pair is stale

        double offset = double(offsetAndLatency[0]) / 4294967296.0;  // frames into the queue
        const double latency = double(offsetAndLatency[1]) * 1e-9;
        for (int i = 0; i < queued; ++i) {
            if (offset < double(queue[i].frames) || i == queued - 1)
                return now + latency - (double(queue[i].startFrame) + offset) / rate;
            offset -= double(queue[i].frames);
        }
        return std::nullopt;
    }

  private:
    // 0.4 s ahead: enough for a thread that is held up, little to decode at the start.
    static constexpr int BufferCount = 4;
    static constexpr double BufferSeconds = 0.1;

    void Feed(ALuint buffer) {
        const SoundReader::Stretch stretch = reader.Read(std::int64_t(rate * BufferSeconds));
        if (stretch.frames == 0) return;
        alBufferData(buffer, stereo ? AL_FORMAT_STEREO_FLOAT32 : AL_FORMAT_MONO_FLOAT32, stretch.samples,
                     ALsizei(stretch.frames * (stereo ? 2 : 1) * ALsizei(sizeof(float))), rate);
        alSourceQueueBuffers(source, 1, &buffer);
        queue[queued++] = {stretch.startFrame, stretch.frames};
    }

    struct Queued {
        std::int64_t startFrame, frames;
    };

    const SoundClock& clock;
    ALuint source = 0;
    std::array<ALuint, BufferCount> buffers{};
    std::array<Queued, BufferCount> queue{};
    int queued = 0;
    SoundReader reader;
    int rate = 0;
    bool stereo = false, paused = false, usable = false;
};

namespace {

void Ignore(const char*, int, const char*, int, const char*, ...) {}

}  // namespace

void AlOutput::SetUpLibraries() {
    setenv("ALSOFT_CONF", (RootFolder() / "assets/sound/openal.conf").c_str(), 0);
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    if (void* alsa = dlopen("libasound.so.2", RTLD_LAZY)) {
        using SetHandler = int (*)(decltype(&Ignore));
        if (auto setHandler = reinterpret_cast<SetHandler>(dlsym(alsa, "snd_lib_error_set_handler")))
            setHandler(Ignore);
    }
}

std::unique_ptr<AlOutput> AlOutput::Open(const SoundClock& clock, Listener listener) {
    const bool stepped = clock.IsStepped();
    ALCdevice* device = stepped ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    if (!device) return nullptr;

    std::vector<ALCint> attributes{ALC_HRTF_SOFT, ALC_FALSE, ALC_FREQUENCY, RenderedRate};
    if (stepped)
        attributes.insert(attributes.end(),
                          {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT});
    attributes.push_back(0);
    ALCcontext* context = alcCreateContext(device, attributes.data());
    if (!context || !alcMakeContextCurrent(context)) {
        if (context) alcDestroyContext(context);
        alcCloseDevice(device);
        return nullptr;
    }
    return std::unique_ptr<AlOutput>(new AlOutput(clock, std::move(listener), device, context));
}

AlOutput::AlOutput(const SoundClock& clock, Listener listener, ALCdevice* device, ALCcontext* context)
    : clock(clock), listener(std::move(listener)), device(device), context(context) {}

AlOutput::~AlOutput() {
    channels.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
}

bool AlOutput::IsConnected() {
    ALCint connected = ALC_TRUE;
    alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    return connected == ALC_TRUE;
}

SoundChannel* AlOutput::Start(const SoundStart& start) {
    if (idle.empty()) {
        auto channel = std::make_unique<Channel>(clock);
        if (!channel->IsUsable()) return nullptr;
        idle.push_back(channels.emplace_back(std::move(channel)).get());
    }
    Channel* channel = idle.back();
    channel->Open(start);
    idle.pop_back();
    return channel;
}

void AlOutput::Release(SoundChannel* channel) {
    auto* released = static_cast<Channel*>(channel);
    released->Close();
    idle.push_back(released);
}

void AlOutput::SetSuspended(bool on) {
    isSuspended = on;
    if (!clock.IsStepped()) on ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

void AlOutput::Render(double until) {
    const std::int64_t frames = std::llround(until * RenderedRate) - renderedFrames;
    if (frames <= 0) return;
    rendered.resize(std::size_t(frames) * 2);
    if (isSuspended) std::ranges::fill(rendered, 0.0f);
    else alcRenderSamplesSOFT(device, rendered.data(), ALCsizei(frames));
    renderedFrames += frames;
    if (listener) listener(rendered);
}

}  // namespace engine
