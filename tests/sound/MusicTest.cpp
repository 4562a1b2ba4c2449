#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/device/DeviceCalls.h"
#include "game/sound/StreamedMusicPlayer.h"
#include "game/sound/VibrationService.h"
#include "tests/audio/Recordings.h"

using namespace game;

// 4/4 at 120, from beat 8 at 60, from beat 12 in 6/8 (120 quarters make 240 eighths a minute).
static const std::vector<TempoCode> song = {
    {120, 4, 4, 0.5f, 0, 0}, {60, 4, 4, 4.5f, 8, 2}, {120, 6, 8, 8.5f, 12, 3}};

TEST(TempoMapTest, TurnsSecondsIntoBeatsAndBack) {
    const TempoMap map(song);
    struct Case {
        float seconds, beat, measure, beatInMeasure, tempo;
    };
    for (const Case& c : {Case{0, -1, -0.25f, -1, 0}, {0.5f, 0, 0, 0, 120}, {2.75f, 4.5f, 1.125f, 0.5f, 120},
                          {4.5f, 8, 2, 0, 60}, {6, 9.5f, 2.375f, 1.5f, 60}, {8.5f, 12, 3, 0, 120},
                          {10.25f, 19, 4 + 1 / 6.f, 1, 120}}) {
        EXPECT_FLOAT_EQ(map.SecondsToBeat(c.seconds), c.beat);
        EXPECT_FLOAT_EQ(map.BeatToSeconds(c.beat), c.seconds);
        EXPECT_FLOAT_EQ(map.BeatToMeasure(c.beat), c.measure);
        EXPECT_FLOAT_EQ(map.GetBeatInMeasure(c.beat), c.beatInMeasure);
        EXPECT_FLOAT_EQ(map.GetTempoAt(c.seconds), c.tempo);
    }

    // Bars are counted through a change of tempo alone, wherever it falls.
    const TempoMap faster({{120, 4, 4, 0, 0, 0}, {240, 4, 4, 1, 2, 0.5f}});
    EXPECT_FLOAT_EQ(faster.GetBeatInMeasure(5), 1);

    for (const TempoMap& still : {TempoMap(), TempoMap({TempoCode{.Tempo = 0, .Numerator = 0}})}) {
        EXPECT_EQ(still.BeatToSeconds(3), 0);
        EXPECT_EQ(still.BeatToMeasure(3), 0);
        EXPECT_EQ(still.GetBeatInMeasure(3), 0);
    }
}

TEST(MusicAssetTest, EffectsSoundInTheSongsKey) {
    const MusicAsset song{"", "", {}, {{0, 7}, {128, 1}}};  // G, then D flat
    EXPECT_FLOAT_EQ(MusicAsset().EffectSpeed(5), 1);
    EXPECT_FLOAT_EQ(song.EffectSpeed(127), std::exp2(5 / 12.f));
    EXPECT_FLOAT_EQ(song.EffectSpeed(128), std::exp2(-1 / 12.f));
}

TEST(MusicPlayerTest, KeepsTheTimeOfItsSong) {
    World world;
    Recordings recordings;
    recordings.Add("music/song.wav", 1000, 10.0005, [](double) { return 0; });
    world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
    auto& player = world.CreateScene("Play").AddRoot("Music").Add<StreamedMusicPlayer>();
    const auto now = [&] {
        player.UpdateMusicTime();
        return player.clock.rawSeconds;
    };

    EXPECT_FALSE(player.Initialize({"", "music/absent.wav", song}).Result());
    EXPECT_EQ(player.GetPlayerState(), MusicPlayerState::Stop);
    EXPECT_TRUE(player.Initialize({"song", "music/song.wav", song}).Result());
    EXPECT_EQ(player.clock.rawSeconds, -1);
    EXPECT_EQ(player.GetLength(), 10000);
    EXPECT_EQ(player.GetSamplingRate(), 1000);

    player.Play();
    EXPECT_EQ(player.GetPlayerState(), MusicPlayerState::Prep);
    world.Step(1);
    EXPECT_EQ(player.GetPlayerState(), MusicPlayerState::Playing);
    EXPECT_FLOAT_EQ(now(), 1);
    player.clock.latencyMs = -16;
    EXPECT_FLOAT_EQ(player.clock.GetSeconds(), 1);
    EXPECT_FLOAT_EQ((now(), player.clock.currentBeat), 1);

    player.Pause();
    world.Step(3);
    EXPECT_EQ(player.GetPlayerState(), MusicPlayerState::Pause);
    EXPECT_FLOAT_EQ(now(), 1);
    player.Resume();
    world.Step(0.5f);
    EXPECT_FLOAT_EQ(now(), 1.5f);
    player.BreakOff();
    world.Step(3);
    EXPECT_FLOAT_EQ(now(), 1.5f);

    player.Play(8500);
    world.Step(1);
    EXPECT_FLOAT_EQ(now(), 9.5f);
    EXPECT_EQ(player.clock.GetRawMilliseconds(), 9500);
    world.Step(1);
    EXPECT_EQ(player.GetPlayerState(), MusicPlayerState::PlayEnd);
    EXPECT_FLOAT_EQ(now(), 10);
    player.Stop();
    EXPECT_EQ(player.GetPlayerState(), MusicPlayerState::Stop);
}

TEST(VibrationServiceTest, PulsesKeepTheirDistance) {
    DeviceCalls::Clear();
    VibrationService vibration;
    double now = 0;
    vibration.realSeconds = [&] { return now; };
    vibration.Vibrate(VibrationKind::Tap);  // switched off, but it counts
    vibration.IsEnabled = true;
    for (const double time : {0.1, 0.14, 0.2, 0.28}) {
        now = time;
        vibration.DurationMs = int(time * 100);
        vibration.Vibrate(VibrationKind::Tap);
    }
    vibration.Vibrate(VibrationKind::Failure);  // it must be felt
    EXPECT_THAT(DeviceCalls::Of("vibrate"), testing::ElementsAre("14", "28", "350"));
}
