// Makes a film of numbered pictures and a sound: make-film 'folder/%03d.png' PICTURES_A_SECOND sound.flac film.mp4
#include <cstdio>
#include <memory>
#include <stdexcept>
#include <string>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace {

int Check(int result, const char* what) {
    if (result < 0) throw std::runtime_error(what);
    return result;
}

// Every picture that the codec has ready.
template <class Use>
void TakePackets(AVCodecContext& encoder, Use use) {
    AVPacket* packet = av_packet_alloc();
    while (avcodec_receive_packet(&encoder, packet) == 0) use(*packet);
    av_packet_free(&packet);
}

// Goes into the film as it is.
class Sound {
  public:
    Sound(const char* file, AVFormatContext& film) : _film(film) {
        Check(avformat_open_input(&_input, file, nullptr, nullptr), "no sound");
        Check(avformat_find_stream_info(_input, nullptr), "the sound can't be read");
        _stream = avformat_new_stream(&film, nullptr);
        Check(avcodec_parameters_copy(_stream->codecpar, _input->streams[0]->codecpar), "no memory");
        _stream->codecpar->codec_tag = 0;
        _stream->time_base = _input->streams[0]->time_base;
    }
    ~Sound() { avformat_close_input(&_input); }

    void Write() {
        AVPacket* packet = av_packet_alloc();
        while (av_read_frame(_input, packet) >= 0) {
            av_packet_rescale_ts(packet, _input->streams[0]->time_base, _stream->time_base);
            packet->stream_index = _stream->index;
            packet->pos = -1;
            Check(av_interleaved_write_frame(&_film, packet), "the film can't be written");
        }
        av_packet_free(&packet);
    }

  private:
    AVFormatContext &_film, *_input = nullptr;
    AVStream* _stream = nullptr;
};

void MakeFilm(const char* pictures, int rate, const char* soundFile, const char* file) {
    AVFormatContext* input = nullptr;
    AVDictionary* options = nullptr;
    av_dict_set_int(&options, "framerate", rate, 0);
    Check(avformat_open_input(&input, pictures, av_find_input_format("image2"), &options), "no pictures");
    Check(avformat_find_stream_info(input, nullptr), "the pictures can't be read");
    const AVCodecParameters& size = *input->streams[0]->codecpar;
    AVCodecContext* decoder = avcodec_alloc_context3(avcodec_find_decoder(size.codec_id));
    Check(avcodec_parameters_to_context(decoder, &size), "the pictures can't be read");
    Check(avcodec_open2(decoder, nullptr, nullptr), "the pictures can't be read");

    AVFormatContext* output = nullptr;
    Check(avformat_alloc_output_context2(&output, nullptr, nullptr, file), "no such kind of film");
    AVCodecContext* encoder = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4));
    encoder->width = size.width;
    encoder->height = size.height;
    encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    encoder->time_base = {1, rate};
    encoder->framerate = {rate, 1};
    encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_QSCALE;
    encoder->global_quality = 3 * FF_QP2LAMBDA;  // 1 is the finest
    Check(avcodec_open2(encoder, nullptr, nullptr), "films can't be written here");
    AVStream& stream = *avformat_new_stream(output, nullptr);
    stream.time_base = encoder->time_base;
    avcodec_parameters_from_context(stream.codecpar, encoder);
    Sound sound(soundFile, *output);
    output->strict_std_compliance = FF_COMPLIANCE_EXPERIMENTAL;  // FLAC in MP4: no gap at the beginning
    Check(avio_open(&output->pb, file, AVIO_FLAG_WRITE), "the film can't be written");
    Check(avformat_write_header(output, nullptr), "the film can't be written");
    sound.Write();
    const auto write = [&](AVPacket& packet) {
        packet.duration = 1;
        av_packet_rescale_ts(&packet, encoder->time_base, stream.time_base);
        Check(av_interleaved_write_frame(output, &packet), "the film can't be written");
    };

    AVFrame *picture = av_frame_alloc(), *frame = av_frame_alloc();
    frame->width = encoder->width;
    frame->height = encoder->height;
    frame->format = encoder->pix_fmt;
    Check(av_frame_get_buffer(frame, 0), "no memory");
    SwsContext* colours = nullptr;
    AVPacket* packet = av_packet_alloc();
    for (int number = 0; av_read_frame(input, packet) >= 0; ++number) {
        Check(avcodec_send_packet(decoder, packet), "a picture is damaged");
        av_packet_unref(packet);
        Check(avcodec_receive_frame(decoder, picture), "a picture is damaged");
        colours =
            sws_getCachedContext(colours, picture->width, picture->height, AVPixelFormat(picture->format), frame->width,
                                 frame->height, encoder->pix_fmt, SWS_BILINEAR, nullptr, nullptr, nullptr);
        Check(av_frame_make_writable(frame), "no memory");
        sws_scale(colours, picture->data, picture->linesize, 0, picture->height, frame->data, frame->linesize);
        frame->pts = number;
        Check(avcodec_send_frame(encoder, frame), "a picture can't be written");
        TakePackets(*encoder, write);
    }
    avcodec_send_frame(encoder, nullptr);
    TakePackets(*encoder, write);
    Check(av_write_trailer(output), "the film can't be written");
    Check(avio_closep(&output->pb), "the film can't be written");
}

}  // namespace

int main(int count, char** words) {
    av_log_set_level(AV_LOG_ERROR);
    try {
        if (count != 5) throw std::runtime_error("make-film 'folder/%03d.png' PICTURES_A_SECOND sound.flac film.mp4");
        MakeFilm(words[1], std::stoi(words[2]), words[3], words[4]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
