/*
 * Tests the movie player against a one-second film that is encoded afresh for every test. The
 * film's pictures differ only in brightness, so the grey at the centre of the shown texture tells
 * which picture is on screen. The fixture builds the film and a world, collects the rendered
 * sound's peak and counts end events; each test then plays an address and advances the world in
 * steps of 0.05 s, half a picture long, checking picture, sound and events.
 */
#include "engine/video/MoviePlayer.h"

#include <gtest/gtest.h>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <filesystem>
#include <fstream>

#include "engine/core/World.h"

namespace engine {

namespace {

constexpr int pictures = 10, perSecond = 10;

// Grey pictures, each lighter than the one before, and a tone as long as them.
class TestFilm {
  public:
    explicit TestFilm(const std::string& file) {
        avformat_alloc_output_context2(&_format, nullptr, nullptr, file.c_str());
        // Streams are numbered in the order they are added, so video must come first: the Write
        // calls below pass 0 for it and 1 for audio.
        AVCodecContext* video = AddStream(AV_CODEC_ID_MPEG4, [](AVCodecContext& codec) {
            codec.width = 64, codec.height = 48;
            codec.pix_fmt = AV_PIX_FMT_YUV420P;
            codec.time_base = {1, perSecond};
            codec.framerate = {perSecond, 1};
        });
        AVCodecContext* audio = AddStream(AV_CODEC_ID_AAC, [](AVCodecContext& codec) {
            codec.sample_rate = 48000;
            codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
            av_channel_layout_default(&codec.ch_layout, 1);
            codec.time_base = {1, 48000};
        });
        avio_open(&_format->pb, file.c_str(), AVIO_FLAG_WRITE);
        EXPECT_GE(avformat_write_header(_format, nullptr), 0);
        for (int i = 0; i < pictures; ++i) {
            AVFrame* frame = NewFrame(*video, i);
            // Brightness runs from 20 to 200 in steps of 20, which Seen turns back into an index.
            // The colour planes have half the height, 24 rows, and 128 is their neutral value.
            for (int plane = 0; plane < 3; ++plane)
                std::fill_n(frame->data[plane], frame->linesize[plane] * (plane ? 24 : 48), plane ? 128 : 20 + 20 * i);
            Write(*video, 0, frame);
        }
        // A null frame drains the encoder, which may still hold packets back. It must come before
        // the trailer.
        Write(*video, 0, nullptr);
        // 47 frames of 1024 samples make 48128, just over one second. The wave repeats every 100
        // samples, thus at 480 Hz.
        for (int at = 0; at < 48000; at += 1024) {
            AVFrame* frame = NewFrame(*audio, at);
            for (int i = 0; i < 1024; ++i) reinterpret_cast<float*>(frame->data[0])[i] = i % 100 < 50 ? 0.2f : -0.2f;
            Write(*audio, 1, frame);
        }
        Write(*audio, 1, nullptr);
        av_write_trailer(_format);
        avio_closep(&_format->pb);
        avcodec_free_context(&video);
        avcodec_free_context(&audio);
        avformat_free_context(_format);
    }

  private:
    AVCodecContext* AddStream(AVCodecID id, void (*fill)(AVCodecContext&)) {
        const AVCodec* encoder = avcodec_find_encoder(id);
        AVCodecContext* codec = avcodec_alloc_context3(encoder);
        fill(*codec);
        // MP4 keeps the codec setup in its header rather than in the packets, so the flag has to
        // be set before the encoder is opened.
        codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        EXPECT_GE(avcodec_open2(codec, encoder, nullptr), 0);
        AVStream* stream = avformat_new_stream(_format, encoder);
        stream->time_base = codec->time_base;
        avcodec_parameters_from_context(stream->codecpar, codec);
        return codec;
    }
    static AVFrame* NewFrame(const AVCodecContext& codec, int64_t time) {
        AVFrame* frame = av_frame_alloc();
        frame->width = codec.width, frame->height = codec.height;
        // A width of zero marks the audio codec, here and in Write.
        frame->format = codec.width ? int(codec.pix_fmt) : int(codec.sample_fmt);
        frame->nb_samples = codec.width ? 0 : 1024;
        if (!codec.width) av_channel_layout_copy(&frame->ch_layout, &codec.ch_layout);
        av_frame_get_buffer(frame, 0);
        frame->pts = time;
        return frame;
    }
    // Takes ownership of the frame. One frame may yield no packet or several, hence the loop.
    void Write(AVCodecContext& codec, int stream, AVFrame* frame) {
        avcodec_send_frame(&codec, frame);
        av_frame_free(&frame);
        AVPacket* packet = av_packet_alloc();
        while (avcodec_receive_packet(&codec, packet) == 0) {
            packet->stream_index = stream;
            if (codec.width) packet->duration = 1;
            // Writing the header may change the stream's time base, so times are converted from
            // the codec's ticks, including the duration of one tick set above.
            av_packet_rescale_ts(packet, codec.time_base, _format->streams[stream]->time_base);
            av_interleaved_write_frame(_format, packet);
        }
        av_packet_free(&packet);
    }

    AVFormatContext* _format = nullptr;
};

class MoviePlayerTest : public testing::Test {
  protected:
    MoviePlayerTest() {
        TestFilm film(file);
        world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Rendered, [this](auto samples) {
            for (const float sample : samples) loudest = std::max(loudest, sample);
        }));
    }
    ~MoviePlayerTest() override { std::filesystem::remove(file); }

    MoviePlayer& Show(bool repeats) {
        Object& object = world.CreateScene("Test").AddRoot("film");
        auto& player = object.Add<MoviePlayer>();
        // The flag is set through reflection, from text, and is found by its exact name.
        for (const FieldInfo& field : FindClass(player)->fields(player))
            if (field.name == "_repeats") field.type->read(field.address, repeats ? "true" : "false");
        player.Ended.Subscribe([this] { ++ended; });
        return player;
    }
    // Which picture is seen; -1: none.
    static int Seen(const MoviePlayer& player) {
        if (!player.GetSprite()) return -1;
        const int grey = player.GetSprite()->texture->Read().At(32, 24)[0];
        // Undoes the conversion from video range (16 to 235) to full range. Picture 3 has
        // brightness 80 and is seen as about 74: 74 * 219 / 255 + 16 is 79.6, less 20 and divided
        // by 20 gives 2.98, rounded to 3.
        return int(std::lround((grey * 219 / 255.0 + 16 - 20) / 20));
    }

    // The process id keeps test processes running side by side from sharing a film.
    const std::string file = testing::TempDir() + "film-" + std::to_string(getpid()) + ".mp4";
    World world;
    float loudest = 0;
    int ended = 0;
};

TEST_F(MoviePlayerTest, ShowsItsPicturesInTimeWithItsSound) {
    MoviePlayer& player = Show(false);
    player.Play(file);
    world.Step(0.05f);
    EXPECT_EQ(Seen(player), 0);
    int last = 0;
    while (ended == 0 && last < pictures) {
        world.Step(0.05f);
        const int seen = Seen(player);
        // With two steps to a picture, none may be skipped or shown out of order.
        EXPECT_TRUE(seen == last || seen == last + 1) << seen << " after " << last;
        // The last picture stays until the frame after its end.
        EXPECT_NEAR(seen, player.Seconds() * perSecond, ended ? 1.51 : 1.01);
        last = seen;
    }
    EXPECT_EQ(last, pictures - 1);  // stays
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_GT(loudest, 0.1f);
    player.Stop();
    EXPECT_EQ(Seen(player), -1);
}

TEST_F(MoviePlayerTest, BeginsAnewAsOftenAsWanted) {
    MoviePlayer& player = Show(true);
    player.Play(file);
    // Starting above the highest index makes the first picture count as a beginning; later ones
    // are counted when the index falls, as from 9 to 0.
    int beginnings = 0, last = pictures;
    // 80 steps are four seconds, room for more than the three beginnings asked for.
    for (int i = 0; i < 80; ++i) {
        world.Step(0.05f);
        const int seen = Seen(player);
        beginnings += seen < last;
        last = seen;
    }
    EXPECT_GE(beginnings, 3);
    EXPECT_EQ(ended, 0);
    player.GetObject().SetActive(false);
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(MoviePlayerTest, WhatCannotBePlayedIsOver) {
    // Repeating is on to show that a failed start still ends exactly once instead of being tried
    // again.
    MoviePlayer& player = Show(true);
    const std::string list = testing::TempDir() + "list.mp4";  // names other files
    std::ofstream(list) << "#EXTM3U\n#EXTINF:1,\n" << file << "\n";
    // The list and the "concat:" address both lead to a playable film, yet are expected to be
    // refused just like the missing file.
    for (const std::string& address : {list, testing::TempDir() + "missing.mp4", std::string("concat:") + file}) {
        ended = 0;
        player.Play(address);
        world.Step(0.05f);
        EXPECT_EQ(ended, 1) << address;
        EXPECT_EQ(Seen(player), -1);
    }
    std::filesystem::remove(list);
}

}  // namespace

}  // namespace engine
