// Films by FFmpeg's libraries.
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <cstring>
#include <stdexcept>

#include "engine/video/FilmDecoder.h"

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

// A film that lies in memory.
class MemoryInput {
  public:
    explicit MemoryInput(FileBytes bytes) : _bytes(std::move(bytes)) {
        constexpr int buffer = 32768;
        if (_bytes) _input = avio_alloc_context(static_cast<uint8_t*>(av_malloc(buffer)), buffer, 0, this, Read, nullptr, Seek);
    }
    ~MemoryInput() {
        if (_input) av_freep(&_input->buffer);
        avio_context_free(&_input);
    }
    MemoryInput(const MemoryInput&) = delete;
    AVIOContext* Get() const { return _input; }  // none: it is a file

  private:
    static int Read(void* input, uint8_t* target, int size) {
        auto& self = *static_cast<MemoryInput*>(input);
        const size_t count = std::min(size_t(size), self._bytes->size() - self._position);
        if (count == 0) return AVERROR_EOF;
        std::memcpy(target, self._bytes->data() + self._position, count);
        self._position += count;
        return int(count);
    }
    static int64_t Seek(void* input, int64_t offset, int whence) {
        auto& self = *static_cast<MemoryInput*>(input);
        const auto size = int64_t(self._bytes->size());
        if (whence & AVSEEK_SIZE) return size;
        const int64_t from = whence == SEEK_CUR ? int64_t(self._position) : whence == SEEK_END ? size : 0;
        return int64_t(self._position = size_t(std::clamp<int64_t>(from + offset, 0, size)));
    }

    FileBytes _bytes;
    size_t _position = 0;
    AVIOContext* _input = nullptr;
};

// One stream of a film: its pictures or its sound.
class Stream {
  public:
    Stream(const FilmSource& source, AVMediaType kind, const std::atomic<bool>& stops) : _input(source.bytes) {
        av_log_set_level(AV_LOG_QUIET);  // what matters is thrown
        AVFormatContext* format = avformat_alloc_context();
        format->interrupt_callback = {
            [](void* isStopped) { return int(*static_cast<const std::atomic<bool>*>(isStopped)); },
            const_cast<std::atomic<bool>*>(&stops)};
        format->pb = _input.Get();
        AVDictionary* options = nullptr;
        // No lists that name other files.
        av_dict_set(&options, "format_whitelist", "mov,matroska", 0);
        av_dict_set(&options, "protocol_whitelist", "file,http,https,tcp,tls", 0);
        const int opened = avformat_open_input(&format, source.address.c_str(), nullptr, &options);
        av_dict_free(&options);
        Check(opened, "it can't be opened");
        _format.reset(format);
        Check(avformat_find_stream_info(format, nullptr), "it can't be read");
        const AVCodec* decoder = nullptr;
        _index = av_find_best_stream(format, kind, -1, -1, &decoder, 0);
        if (_index < 0) return;
        codec.reset(avcodec_alloc_context3(decoder));
        Check(avcodec_parameters_to_context(codec.get(), Info().codecpar), "its format is unknown");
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

    double StartOf(const AVFrame& frame) const {
        if (frame.best_effort_timestamp == AV_NOPTS_VALUE) return 0;
        return double(frame.best_effort_timestamp - Start()) * av_q2d(Info().time_base);
    }
    double PictureSeconds() const {
        const double rate = av_q2d(Info().avg_frame_rate);
        return rate > 0 ? 1 / rate : 0.04;
    }

    std::unique_ptr<AVCodecContext, Freed<avcodec_free_context>> codec;

  private:
    AVStream& Info() const { return *_format->streams[_index]; }
    int64_t Start() const { return Info().start_time == AV_NOPTS_VALUE ? 0 : Info().start_time; }

    MemoryInput _input;
    std::unique_ptr<AVFormatContext, Freed<avformat_close_input>> _format;
    int _index = -1;
    Frame _frame{av_frame_alloc()};
    Packet _packet{av_packet_alloc()};
};

class FfmpegDecoder : public FilmDecoder {
  public:
    FfmpegDecoder(const FilmSource& source, const std::atomic<bool>& stops)
        : _source(source), _stops(stops), _pictures(source, AVMEDIA_TYPE_VIDEO, stops) {
        if (!_pictures.Exists()) throw std::runtime_error("it has no pictures");
        constexpr int longest = 4096;
        if (Width() < 1 || Height() < 1 || Width() > longest || Height() > longest)
            throw std::runtime_error("its pictures are too large");
    }

    int Width() const override { return _pictures.codec->width; }
    int Height() const override { return _pictures.codec->height; }

    // A WAV file.
    FileBytes ReadSound() override {
        Stream input(_source, AVMEDIA_TYPE_AUDIO, _stops);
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
        while (const AVFrame* frame = _stops ? nullptr : input.Read()) {
            const size_t size = file.size();
            file.resize(size + size_t(frame->nb_samples) * sampleBytes);
            auto* to = reinterpret_cast<uint8_t*>(file.data() + size);
            const int written = swr_convert(made, &to, frame->nb_samples,
                                            const_cast<const uint8_t**>(frame->extended_data), frame->nb_samples);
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
        return std::make_shared<const std::string>(std::move(file));
    }

    std::optional<Picture> Read(uint8_t* pixels) override {
        const AVFrame* frame = _pictures.Read();
        if (!frame) return {};
        _converter.reset(sws_getCachedContext(_converter.release(), frame->width, frame->height,
                                              AVPixelFormat(frame->format), Width(), Height(), AV_PIX_FMT_RGBA,
                                              SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!_converter) throw std::runtime_error("its pictures are unknown");
        const int* colors = sws_getCoefficients(frame->colorspace);
        sws_setColorspaceDetails(_converter.get(), colors, frame->color_range == AVCOL_RANGE_JPEG, colors, 1, 0,
                                 1 << 16, 1 << 16);
        // From the lowest row upwards.
        uint8_t* rows[] = {pixels + size_t(Width()) * size_t(Height() - 1) * 4};
        const int strides[] = {-Width() * 4};
        sws_scale(_converter.get(), frame->data, frame->linesize, 0, frame->height, rows, strides);
        const double start = _pictures.StartOf(*frame);
        return Picture{start, start + _pictures.PictureSeconds()};
    }

    void Rewind() override { _pictures.Rewind(); }

  private:
    FilmSource _source;
    const std::atomic<bool>& _stops;
    Stream _pictures;
    std::unique_ptr<SwsContext, Freed<sws_freeContext>> _converter;
};

}  // namespace

extern "C" FilmDecoder* OpenFilm(const FilmSource& source, const std::atomic<bool>& stops) {
    return new FfmpegDecoder(source, stops);
}

}  // namespace engine
