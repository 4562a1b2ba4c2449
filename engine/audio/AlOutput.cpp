#include "engine/audio/AlOutput.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <cstdlib>

#include "engine/core/Assets.h"

namespace engine {

// Every sound is fed as a queue of short buffers, whether it lies decoded in memory or not: start
// positions, loops and the move to another device then work alike for all.
class AlOutput::Channel : public SoundChannel {
  public:
    explicit Channel(const SoundClock& clock) : _clock(clock) {
        alGenSources(1, &_source);
        alGenBuffers(BufferCount, _buffers.data());
        alSourcei(_source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcei(_source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
        _usable = alGetError() == AL_NO_ERROR;
    }

    ~Channel() override {
        alDeleteSources(1, &_source);
        alDeleteBuffers(BufferCount, _buffers.data());
    }

    bool IsUsable() const { return _usable; }

    void Open(const SoundStart& start) {
        _rate = start.sound->Rate();
        _stereo = start.sound->Channels() == 2;
        _reader.Open(start.sound, std::int64_t(std::llround(start.seconds * _rate)), start.loop);
        _reader.SetLooping(start.looping);
        _paused = start.paused;
        _queued = 0;
        SetGain(start.gain);
        SetSpeed(start.speed);
        for (ALuint buffer : _buffers) Feed(buffer);
        if (!_paused) alSourcePlay(_source);
    }

    void Close() {
        alSourceStop(_source);
        alSourcei(_source, AL_BUFFER, 0);
        _reader.Close();
    }

    void SetGain(float gain) override { alSourcef(_source, AL_GAIN, gain); }
    void SetSpeed(float speed) override { alSourcef(_source, AL_PITCH, speed); }
    void SetLooping(bool on) override { _reader.SetLooping(on); }

    void SetPaused(bool on) override {
        if (on == _paused) return;
        _paused = on;
        on ? alSourcePause(_source) : alSourcePlay(_source);
    }

    bool Update() override {
        ALint processed = 0, state = 0;
        alGetSourcei(_source, AL_BUFFERS_PROCESSED, &processed);
        for (; processed > 0 && _queued > 0; --processed) {
            ALuint buffer = 0;
            alSourceUnqueueBuffers(_source, 1, &buffer);
            std::rotate(_queue.begin(), _queue.begin() + 1, _queue.begin() + _queued--);
            Feed(buffer);
        }
        if (_queued == 0) return false;
        // A queue that ran dry stops by itself; what was fed since must be started again.
        alGetSourcei(_source, AL_SOURCE_STATE, &state);
        if (state == AL_STOPPED && !_paused) alSourcePlay(_source);
        return true;
    }

    std::optional<double> HeardSince() override {
        const double before = _clock.Now();
        std::array<ALint64SOFT, 2> offsetAndLatency{};
        alGetSourcei64vSOFT(_source, AL_SAMPLE_OFFSET_LATENCY_SOFT, offsetAndLatency.data());
        const double now = _clock.Now();
        if (now - before > 0.001) return std::nullopt;  // held up in between: the pair is stale

        double offset = double(offsetAndLatency[0]) / 4294967296.0;  // frames into the queue
        const double latency = double(offsetAndLatency[1]) * 1e-9;
        for (int i = 0; i < _queued; ++i) {
            if (offset < double(_queue[i].frames) || i == _queued - 1)
                return now + latency - (double(_queue[i].startFrame) + offset) / _rate;
            offset -= double(_queue[i].frames);
        }
        return std::nullopt;
    }

  private:
    // 0.4 s ahead: enough for a thread that is held up, little to decode at the start.
    static constexpr int BufferCount = 4;
    static constexpr double BufferSeconds = 0.1;

    void Feed(ALuint buffer) {
        const SoundReader::Stretch stretch = _reader.Read(std::int64_t(_rate * BufferSeconds));
        if (stretch.frames == 0) return;
        alBufferData(buffer, _stereo ? AL_FORMAT_STEREO_FLOAT32 : AL_FORMAT_MONO_FLOAT32, stretch.samples,
                     ALsizei(stretch.frames * (_stereo ? 2 : 1) * ALsizei(sizeof(float))), _rate);
        alSourceQueueBuffers(_source, 1, &buffer);
        _queue[_queued++] = {stretch.startFrame, stretch.frames};
    }

    struct Queued {
        std::int64_t startFrame, frames;
    };

    const SoundClock& _clock;
    ALuint _source = 0;
    std::array<ALuint, BufferCount> _buffers{};
    std::array<Queued, BufferCount> _queue{};
    int _queued = 0;
    SoundReader _reader;
    int _rate = 0;
    bool _stereo = false, _paused = false, _usable = false;
};

namespace {

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// nullptr where there is no ALSA.
template <class Function>
Function* FindInAlsa(const char* name) {
    void* alsa = dlopen("libasound.so.2", RTLD_LAZY);
    return alsa ? reinterpret_cast<Function*>(dlsym(alsa, name)) : nullptr;
}

// OpenAL looks for sound servers once. ALSA leads to one that starts later, but only after reading its settings anew.
void ForgetAlsaSettings() {
    if (auto forget = FindInAlsa<int()>("snd_config_update_free_global")) forget();
}

}  // namespace

void AlOutput::SetUpLibraries() {
    setenv("ALSOFT_CONF", (RootFolder() / "assets/sound/openal.conf").c_str(), 0);
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    if (auto setHandler = FindInAlsa<int(decltype(&Ignore))>("snd_lib_error_set_handler")) setHandler(Ignore);
}

std::unique_ptr<AlOutput> AlOutput::Open(const SoundClock& clock, Listener listener) {
    const bool stepped = clock.IsStepped();
    ALCdevice* device = stepped ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    if (!device) {
        ForgetAlsaSettings();
        return nullptr;
    }

    // Music, a voice and an effect may peak in the same moment: the limiter keeps them from clipping.
    std::vector<ALCint> attributes{ALC_HRTF_SOFT, ALC_FALSE,     ALC_OUTPUT_LIMITER_SOFT,
                                   ALC_TRUE,      ALC_FREQUENCY, RenderedRate};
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
    : _clock(clock), _listener(std::move(listener)), _device(device), _context(context), _playedAt(SteadySeconds()) {}

AlOutput::~AlOutput() {
    _channels.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(_context);
    alcCloseDevice(_device);
}

bool AlOutput::IsConnected() {
    if (_clock.IsStepped()) return true;
    ALCint connected = ALC_TRUE;
    alcGetIntegerv(_device, ALC_CONNECTED, 1, &connected);
    ALCint64SOFT played = 0;
    alcGetInteger64vSOFT(_device, ALC_DEVICE_CLOCK_SOFT, 1, &played);
    const double rest = SteadySeconds() - _playedAt;
    const bool goesOn = played != _played || _isSuspended;
    // A sound server that dies doesn't always say so. One that was held up, or didn't hear of a game that was asleep,
    // leaves out some of the song and is wrong about its time for many seconds: a new device isn't. That one may rest
    // before it begins.
    const double longestRest = goesOn && _played > 1'000'000'000 ? 0.3 : 3;
    if (goesOn) {
        _played = played;
        _playedAt += rest;
    }
    return connected == ALC_TRUE && rest < longestRest;
}

SoundChannel* AlOutput::Start(const SoundStart& start) {
    if (_idle.empty()) {
        auto channel = std::make_unique<Channel>(_clock);
        if (!channel->IsUsable()) return nullptr;
        _idle.push_back(_channels.emplace_back(std::move(channel)).get());
    }
    Channel* channel = _idle.back();
    channel->Open(start);
    _idle.pop_back();
    return channel;
}

void AlOutput::Release(SoundChannel* channel) {
    auto* released = static_cast<Channel*>(channel);
    released->Close();
    _idle.push_back(released);
}

void AlOutput::SetSuspended(bool on) {
    _isSuspended = on;
    if (!_clock.IsStepped()) on ? alcDevicePauseSOFT(_device) : alcDeviceResumeSOFT(_device);
}

void AlOutput::Render(double until) {
    const std::int64_t frames = std::llround(until * RenderedRate) - _renderedFrames;
    if (frames <= 0) return;
    _rendered.resize(std::size_t(frames) * 2);
    if (_isSuspended) std::ranges::fill(_rendered, 0.0f);
    else alcRenderSamplesSOFT(_device, _rendered.data(), ALCsizei(frames));
    _renderedFrames += frames;
    if (_listener) _listener(_rendered);
}

}  // namespace engine
