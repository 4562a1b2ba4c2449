#include "engine/video/Film.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

void Check(int result, const char* what) {
    if (result >= 0) return;
    char reason[AV_ERROR_MAX_STRING_SIZE] = {};
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(std::string(what) + ": " + reason);
}

template <auto free>
struct Freed {
    template <class T>
    void operator()(T* thing) const {
        if constexpr (requires { free(&thing); }) free(&thing);
        else free(thing);
    }
};
using Frame = std::unique_ptr<AVFrame, Freed<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Freed<av_packet_free>>;

}  // namespace

// One stream of a file: its pictures or its sound.
class FilmInput {
  public:
    FilmInput(const std::string& address, AVMediaType kind, std::atomic<bool>& stops) {
        av_log_set_level(AV_LOG_QUIET);  // what matters is thrown
        AVFormatContext* format = avformat_alloc_context();
        format->interrupt_callback = {[](void* isStopped) { return int(*static_cast<std::atomic<bool>*>(isStopped)); },
                                      &stops};
        AVDictionary* options = nullptr;
        // No lists that name other files.
        av_dict_set(&options, "format_whitelist", "mov,matroska", 0);
        av_dict_set(&options, "protocol_whitelist", "file,http,https,tcp,tls", 0);
        const int opened = avformat_open_input(&format, address.c_str(), nullptr, &options);
        av_dict_free(&options);
        Check(opened, "it can't be opened");
        _format.reset(format);
        Check(avformat_find_stream_info(format, nullptr), "it can't be read");
        const AVCodec* decoder = nullptr;
        _index = av_find_best_stream(format, kind, -1, -1, &decoder, 0);
        if (_index < 0) return;
        codec.reset(avcodec_alloc_context3(decoder));
        Check(avcodec_parameters_to_context(codec.get(), Stream().codecpar), "its format is unknown");
        codec->thread_count = 2;
        Check(avcodec_open2(codec.get(), decoder, nullptr), "it can't be decoded");
    }

    bool Exists() const { return codec != nullptr; }

    // The next decoded piece; none at the end.
    AVFrame* Read() {
        for (;;) {
            const int result = avcodec_receive_frame(codec.get(), _frame.get());
            if (result == 0) return _frame.get();
            if (result != AVERROR(EAGAIN)) return nullptr;
            int read;
            while ((read = av_read_frame(_format.get(), _packet.get())) >= 0 && _packet->stream_index != _index)
                av_packet_unref(_packet.get());
            // Damaged pieces are left out.
            avcodec_send_packet(codec.get(), read < 0 ? nullptr : _packet.get());
            av_packet_unref(_packet.get());
        }
    }

    void Rewind() {
        av_seek_frame(_format.get(), _index, std::max<int64_t>(0, Start()), AVSEEK_FLAG_BACKWARD);
        avcodec_flush_buffers(codec.get());
    }

    double Seconds(int64_t time) const { return double(time) * av_q2d(Stream().time_base); }
    double StartOf(const AVFrame& frame) const {
        return frame.best_effort_timestamp == AV_NOPTS_VALUE ? 0 : Seconds(frame.best_effort_timestamp - Start());
    }
    double PictureSeconds() const {
        const double rate = av_q2d(Stream().avg_frame_rate);
        return rate > 0 ? 1 / rate : 0.04;
    }

    std::unique_ptr<AVCodecContext, Freed<avcodec_free_context>> codec;

  private:
    AVStream& Stream() const { return *_format->streams[_index]; }
    int64_t Start() const { return Stream().start_time == AV_NOPTS_VALUE ? 0 : Stream().start_time; }

    std::unique_ptr<AVFormatContext, Freed<avformat_close_input>> _format;
    int _index = -1;
    Frame _frame{av_frame_alloc()};
    Packet _packet{av_packet_alloc()};
};

namespace {

// All of it, as a WAV file in memory.
std::shared_ptr<const Sound> ReadSound(const std::string& address, std::atomic<bool>& stops) {
    FilmInput input(address, AVMEDIA_TYPE_AUDIO, stops);
    if (!input.Exists()) return nullptr;
    constexpr uint16_t channels = 2, sampleBytes = channels * 2;
    const auto rate = uint32_t(input.codec->sample_rate);
    AVChannelLayout stereo;
    av_channel_layout_default(&stereo, channels);
    SwrContext* made = nullptr;
    Check(swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_S16, int(rate), &input.codec->ch_layout,
                              input.codec->sample_fmt, int(rate), 0, nullptr),
          "its sound is unknown");
    const std::unique_ptr<SwrContext, Freed<swr_free>> converter(made);
    Check(swr_init(made), "its sound is unknown");

    std::string file(44, '\0');
    while (const AVFrame* frame = stops ? nullptr : input.Read()) {
        const size_t size = file.size();
        file.resize(size + size_t(frame->nb_samples) * sampleBytes);
        auto* to = reinterpret_cast<uint8_t*>(file.data() + size);
        const int written = swr_convert(made, &to, frame->nb_samples, const_cast<const uint8_t**>(frame->extended_data),
                                        frame->nb_samples);
        file.resize(size + size_t(std::max(0, written)) * sampleBytes);
    }
    if (file.size() == 44) return nullptr;

    char* header = file.data();
    const auto put = [&](auto value) {
        std::memcpy(header, &value, sizeof value);
        header += sizeof value;
    };
    const auto name = [&](const char* four) { header = std::copy(four, four + 4, header); };
    const auto bytes = uint32_t(file.size() - 44);
    name("RIFF"), put(bytes + 36), name("WAVE");
    name("fmt "), put(uint32_t(16)), put(uint16_t(1)), put(channels), put(rate), put(rate * sampleBytes),
        put(sampleBytes), put(uint16_t(16));
    name("data"), put(bytes);
    return std::make_shared<const Sound>(std::make_shared<const std::string>(std::move(file)));
}

}  // namespace

Film::Film(std::string address) : _address(std::move(address)), _thread([this] { Run(); }) {}

Film::~Film() {
    _stops = true;
    {
        const std::lock_guard lock(_mutex);  // the thread isn't between its question and its sleep
    }
    _changed.notify_all();
    _thread.join();
}

void Film::Run() {
    try {
        _sound = ReadSound(_address, _stops);
        FilmInput input(_address, AVMEDIA_TYPE_VIDEO, _stops);
        if (!input.Exists()) throw std::runtime_error("it has no pictures");
        _width = input.codec->width, _height = input.codec->height;
        constexpr int longest = 4096;
        if (_width < 1 || _height < 1 || _width > longest || _height > longest)
            throw std::runtime_error("its pictures are too large");
        _state = State::Ready;
        Decode(input);
    } catch (const std::exception& error) {
        const std::lock_guard lock(_mutex);
        _error = "'" + _address + "' can't be played: " + error.what();
        _state = State::Failed;
        _changed.notify_all();
    }
}

void Film::Decode(FilmInput& input) {
    constexpr size_t ahead = 4;
    std::unique_ptr<SwsContext, Freed<sws_freeContext>> converter;
    while (!_stops) {
        std::unique_lock lock(_mutex);
        _changed.wait(lock, [this] { return _stops || _rewinds || (!_isAtEnd && _ahead.size() < ahead); });
        const bool rewinds = std::exchange(_rewinds, false);
        lock.unlock();
        if (_stops) return;
        if (rewinds) input.Rewind();

        const AVFrame* frame = input.Read();
        Picture picture;
        if (frame) {
            converter.reset(sws_getCachedContext(converter.release(), frame->width, frame->height,
                                                 AVPixelFormat(frame->format), _width, _height, AV_PIX_FMT_RGBA,
                                                 SWS_BILINEAR, nullptr, nullptr, nullptr));
            if (!converter) throw std::runtime_error("its pictures are unknown");
            const int* colors = sws_getCoefficients(frame->colorspace);
            sws_setColorspaceDetails(converter.get(), colors, frame->color_range == AVCOL_RANGE_JPEG, colors, 1, 0,
                                     1 << 16, 1 << 16);
            const auto pixels = FreePixels();
            // From the lowest row upwards.
            uint8_t* rows[] = {pixels->data() + size_t(_width) * size_t(_height - 1) * 4};
            const int strides[] = {-_width * 4};
            sws_scale(converter.get(), frame->data, frame->linesize, 0, frame->height, rows, strides);
            picture = {input.StartOf(*frame), {pixels, pixels->data()}};
        }

        lock.lock();
        if (_rewinds) continue;
        if (frame) {
            _end = picture.seconds + input.PictureSeconds();
            _ahead.push_back(std::move(picture));
        } else {
            _isAtEnd = true;
        }
        _changed.notify_all();
    }
}

std::shared_ptr<std::vector<uint8_t>> Film::FreePixels() {
    const auto free = std::ranges::find_if(_pixels, [](auto& pixels) { return pixels.use_count() == 1; });
    std::atomic_thread_fence(std::memory_order_acquire);
    if (free != _pixels.end()) return *free;
    return _pixels.emplace_back(std::make_shared<std::vector<uint8_t>>(size_t(_width) * size_t(_height) * 4));
}

Film::Pixels Film::TakePicture(double seconds, bool waits) {
    Pixels shown;
    std::unique_lock lock(_mutex);
    for (;;) {
        while (!_ahead.empty() && _ahead.front().seconds <= seconds) {
            shown = std::move(_ahead.front().pixels);
            _ahead.pop_front();
        }
        _changed.notify_all();
        if (!waits || _isAtEnd || !_ahead.empty() || _state == State::Failed) return shown;
        if (_changed.wait_for(lock, std::chrono::seconds(5)) == std::cv_status::timeout) return shown;
    }
}

bool Film::IsOver(double seconds) const {
    const std::lock_guard lock(_mutex);
    return _isAtEnd && _ahead.empty() && seconds >= _end;
}

void Film::Rewind() {
    const std::lock_guard lock(_mutex);
    _ahead.clear();
    _isAtEnd = false;
    _rewinds = true;
    _changed.notify_all();
}

}  // namespace engine
