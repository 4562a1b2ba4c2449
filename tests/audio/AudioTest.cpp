#include <gtest/gtest.h>

#include <random>

#include "engine/audio/SilentOutput.h"
#include "engine/audio/SoundSource.h"
#include "engine/core/World.h"
#include "tests/audio/Recordings.h"

using namespace engine;

struct AudioTest : testing::Test {
    World world;
    Recordings recordings;
    std::vector<float> heard;  // left channel of the last frame
    Audio audio{Audio::Mode::Rendered, [this](std::span<const float> samples) {
                    for (std::size_t i = 0; i < samples.size(); i += 2) heard.push_back(samples[i]);
                }};

    void Frame(float seconds) {
        heard.clear();
        world.Step(seconds);
    }
    float Loudest(float seconds = 0.1f) {
        Frame(seconds);
        return heard.empty() ? 0 : std::abs(*std::max_element(heard.begin(), heard.end()));
    }
};

// Every sample of this song tells its own time within half a second.
static double TellingWave(double seconds) { return 0.1 + 1.6 * std::fmod(seconds, 0.5); }
static double TimeOf(float sample) { return (sample - 0.1) / 1.6; }

TEST_F(AudioTest, MusicTimeIsThatOfTheSamplesPutOut) {
    recordings.Add("music/song.wav", 44100, 120, TellingWave);
    SoundSource music(audio);
    music.SetSound(audio.LoadSound("music/song.wav").Result(), "MUSIC");
    ASSERT_TRUE(music.Play());

    std::mt19937 random(1);
    double largestError = 0, last = 0;
    int compared = 0;
    for (int frame = 0; music.IsActive(); ++frame) {
        if (frame == 2000) music.Pause();
        if (frame == 2040) music.Resume();
        Frame(std::uniform_real_distribution<float>(0.005f, 0.06f)(random));
        const double time = music.HeardSeconds();
        ASSERT_GE(time, last);
        last = time;
        if (music.IsPaused() || heard.empty()) continue;
        const double expected = TimeOf(heard.back());
        const double inPeriod = std::fmod(time, 0.5);
        if (expected < 0.01 || expected > 0.49 || inPeriod < 0.01 || inPeriod > 0.49) continue;
        largestError = std::max(largestError, std::abs(inPeriod - expected));
        ++compared;
    }
    EXPECT_EQ(music.Status(), SoundStatus::PlayEnd);
    EXPECT_DOUBLE_EQ(last, 120);
    EXPECT_GT(compared, 3000);
    EXPECT_LT(largestError, 0.002);
}

TEST_F(AudioTest, SoundsStandStillInTheBackground) {
    recordings.Add("music/song.wav", 44100, 10, TellingWave);
    SoundSource music(audio);
    music.SetSound(audio.LoadSound("music/song.wav").Result(), "MUSIC");
    music.Play();
    for (int i = 0; i < 12; ++i) Frame(0.1f);
    world.SetPaused(true);
    Frame(0.1f);
    const double before = music.HeardSeconds();
    for (int i = 0; i < 20; ++i) EXPECT_EQ(Loudest(), 0);
    EXPECT_NEAR(music.HeardSeconds(), before, 0.001);
    world.SetPaused(false);
    for (int i = 0; i < 3; ++i) Frame(0.05f);
    EXPECT_NEAR(music.HeardSeconds(), before + 0.15, 0.002);
    EXPECT_NEAR(std::fmod(music.HeardSeconds(), 0.5), TimeOf(heard.back()), 0.002);
}

TEST_F(AudioTest, VolumesLoopsAndFadesAreHeard) {
    recordings.Add("sound/test/tone.wav", 48000, 0.5, [](double) { return 0.5; });
    recordings.files["sound/test.json"] = R"({"cues": [
        {"id": 1, "name": "once", "file": "tone.wav", "category": "SE", "volume": 0.8},
        {"id": 2, "name": "loop", "file": "tone.wav", "category": "SE", "loopStart": 4800},
        {"id": 3, "name": "astray", "file": "tone.wav", "category": "SE", "loopStart": -96000000}]})";
    const auto sheet = audio.LoadCueSheet("test").Result();
    EXPECT_EQ(audio.LoadCueSheet("test").Result(), sheet);

    SoundSource source(audio);
    source.SetCue(FindCue(sheet, "once"));
    const std::uint32_t first = source.Play();
    EXPECT_EQ(source.Status(), SoundStatus::Prep);
    EXPECT_NEAR(Loudest(), 0.4, 0.01);
    EXPECT_NEAR(source.Level().loudness, 0.5 * 1.414, 0.05);
    Frame(0.5f);
    EXPECT_EQ(source.Status(), SoundStatus::PlayEnd);

    source.SetCue(FindCue(sheet, "astray"));
    source.Play();
    EXPECT_NEAR(Loudest(3), 0.5, 0.01);
    source.Stop();
    Frame(0.1f);

    source.SetCue(FindCue(sheet, "loop"));
    EXPECT_NE(source.Play(), first);
    EXPECT_NEAR(Loudest(3), 0.5, 0.01);
    audio.SetCategoryVolume("SE", 0.5f);
    Frame(0.1f);
    EXPECT_NEAR(Loudest(), 0.25, 0.01);
    source.SetVolume(0.5f, 0.5);
    Frame(0.6f);
    EXPECT_NEAR(Loudest(), 0.125, 0.01);

    source.Pause();
    Frame(0.1f);
    EXPECT_EQ(Loudest(), 0);
    source.Resume();
    EXPECT_GT(Loudest(), 0.1);

    source.Stop(1);
    Frame(0.5f);
    source.Stop(1);  // ends no later
    EXPECT_EQ(source.Status(), SoundStatus::Playing);
    EXPECT_NEAR(Loudest(), 0.06, 0.02);
    Frame(0.6f);
    EXPECT_EQ(source.Status(), SoundStatus::Stop);
    EXPECT_EQ(Loudest(), 0);

    source.Play();
    source.SetVolume(0);  // rises from silence
    source.SetVolume(1, 1);
    Frame(0.4f);
    EXPECT_NEAR(Loudest(), 0.125, 0.02);
}

TEST_F(AudioTest, SoundsThatPeakTogetherDontClip) {
    recordings.Add("sound/test/tone.wav", 48000, 1, [](double time) { return 0.6 * std::sin(time * 2000); });
    recordings.files["sound/test.json"] = R"({"cues": [{"id": 1, "name": "tone", "file": "tone.wav"}]})";
    const auto sheet = audio.LoadCueSheet("test").Result();
    SoundSource sources[] = {SoundSource(audio), SoundSource(audio), SoundSource(audio)};
    for (SoundSource& source : sources) {
        source.SetCue(FindCue(sheet, "tone"));
        source.Play();
    }
    const double loudest = Loudest(20);
    EXPECT_GT(loudest, 0.9);
    EXPECT_LE(loudest, 1);
}

TEST_F(AudioTest, FastSoundsAreHighAndSinkingOnesFall) {
    recordings.Add("music/tone.wav", 48000, 10, [](double seconds) { return 0.5 * std::sin(seconds * 440 * 6.283185); });
    const auto pitch = [&] {  // of the next tenth of a second
        Frame(0.1f);
        int waves = 0;
        for (std::size_t i = 1; i < heard.size(); ++i) waves += heard[i - 1] < 0 && heard[i] >= 0;
        return waves * 10;
    };
    SoundSource source(audio);
    source.SetSound(audio.LoadSound("music/tone.wav").Result(), "MUSIC");
    source.SetSpeed(1.5f);
    source.Play();
    Frame(0.1f);
    EXPECT_NEAR(pitch(), 660, 15);
    source.SetSpeed(1);
    source.Play();
    Frame(0.1f);
    EXPECT_NEAR(pitch(), 440, 15);
    source.Sink(1);
    Frame(0.4f);
    EXPECT_LT(pitch(), 340);
    Frame(0.6f);
    EXPECT_EQ(source.Status(), SoundStatus::Stop);
}

TEST_F(AudioTest, WhatCannotBePlayedStaysSilent) {
    EXPECT_EQ(audio.LoadCueSheet("absent").Result(), nullptr);
    recordings.files["sound/broken.json"] = "{";
    EXPECT_EQ(audio.LoadCueSheet("broken").Result(), nullptr);
    recordings.files["sound/test.json"] =
        R"({"cues": [{"name": "a", "file": "a.wav"}, {"name": "b", "file": "b.wav"}]})";
    recordings.files["sound/test/a.wav"] = "no sound at all";
    const auto sheet = audio.LoadCueSheet("test").Result();
    SoundSource source(audio);
    for (const char* cue : {"a", "b", "c"}) {
        source.SetCue(FindCue(sheet, cue));
        EXPECT_EQ(source.Play(), 0u) << cue;
        EXPECT_EQ(source.Status(), SoundStatus::Stop) << cue;
    }
}

// A device whose reports jitter, whose clock runs 0.01 % fast, and which drops out twice, once hardly to be heard.
TEST(SteadyStartTest, EvensOutTheReportsOfADevice) {
    SteadyStart start;
    std::mt19937 random(2);
    std::uniform_real_distribution<double> jitter(-0.008, 0.008);
    double interruption = 0;
    for (int report = 0; report < 12000; ++report) {
        const double now = report * 0.01;
        if (report == 6000) interruption = 0.04;
        if (report == 9000) interruption += 0.01;
        const double truth = 3 - now * 0.0001 + interruption;
        start.Report(report % 500 == 499 ? truth + 0.2 : truth + jitter(random));
        if (report % 3000 < 100) continue;
        ASSERT_NEAR(start.Value(), truth, 0.002) << now;
    }
}

TEST(SoundClockTest, StandsStillWhileTheWholeGameIsAsleep) {
    const SoundClock clock(false);
    const double before = clock.Now();
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    EXPECT_NEAR(clock.Now(), before, 1e-6);
}

struct SoundThreadTest : testing::Test {
    Recordings recordings;
    SoundClock clock{true};
    const std::shared_ptr<SoundReport> report = std::make_shared<SoundReport>();
    const std::atomic<float> volume = 1;

    SoundOrder PlayFrom(double seconds) {
        recordings.Add("song.wav", 1000, 20, [](double) { return 0; });
        SoundOrder order;
        order.kind = SoundOrder::Play;
        order.report = report;
        order.category = &volume;
        order.start.sound = ReadSound("song.wav");
        order.start.seconds = seconds;
        return order;
    }
};

TEST_F(SoundThreadTest, TellsWhatTheDeviceSaidBesideTheSteadyTime) {
    struct Device : SoundOutput, SoundChannel {
        bool IsConnected() override { return true; }
        SoundChannel* Start(const SoundStart&) override { return this; }
        void Release(SoundChannel*) override {}
        void SetGain(float) override {}
        void SetSpeed(float) override {}
        void SetPaused(bool) override {}
        void SetLooping(bool) override {}
        bool Update() override { return true; }
        std::optional<double> HeardSince() override { return said = said == 3 ? 3.01 : 3; }
        double said = 3;
    };
    Device* device = nullptr;
    SoundThread thread(clock, [&] {
        auto opened = std::make_unique<Device>();
        device = opened.get();
        return opened;
    });
    thread.Give(PlayFrom(0));
    thread.Step(5);
    EXPECT_EQ(report->reportedSince, device->said);
    EXPECT_NEAR(report->heardSince, 3.005, 0.001);
}

TEST_F(SoundThreadTest, GoesOnWithoutItsDevice) {
    struct Device : SilentOutput {
        using SilentOutput::SilentOutput;
        bool IsConnected() override { return isConnected; }
        bool isConnected = true;
    };
    Device* device = nullptr;
    bool isPlugged = false;
    SoundThread thread(clock, [&]() -> std::unique_ptr<SoundOutput> {
        if (!isPlugged) return nullptr;
        auto opened = std::make_unique<Device>(clock);
        device = opened.get();
        return opened;
    });

    thread.Give(PlayFrom(2));
    isPlugged = true;
    thread.Step(4);
    ASSERT_TRUE(device);
    isPlugged = device->isConnected = false;
    thread.Step(5);
    EXPECT_EQ(report->status, SoundStatus::Playing);
    EXPECT_NEAR(clock.Now() - report->heardSince, 11, 0.001);
    isPlugged = true;
    device = nullptr;
    thread.Step(5);
    EXPECT_TRUE(device);
    EXPECT_NEAR(clock.Now() - report->heardSince, 16, 0.001);
    thread.Step(8);
    EXPECT_EQ(report->status, SoundStatus::PlayEnd);
}

TEST_F(SoundThreadTest, WaitsForNoSoundServer) {
    struct Lost : SilentOutput {
        using SilentOutput::SilentOutput;
        bool IsConnected() override { return false; }
    };
    const auto soon = [](auto holds) {
        for (int i = 0; i < 500 && !holds(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return holds();
    };
    SoundClock realTime(false);
    std::atomic<int> openings = 0;
    std::promise<void> answer;
    const std::future<void> answered = answer.get_future();
    SoundThread thread(realTime, [&]() -> std::unique_ptr<SoundOutput> {
        if (++openings == 1) return std::make_unique<Lost>(realTime);
        answered.wait();
        return nullptr;
    });
    EXPECT_TRUE(soon([&] { return openings == 2; }));
    SoundOrder order = PlayFrom(0);
    order.number = 1;
    thread.Give(std::move(order));
    EXPECT_TRUE(soon([&] { return report->order == 1; }));
    EXPECT_FALSE(thread.End());
    answer.set_value();
}
