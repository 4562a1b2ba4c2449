// What makers' tools reckon and ask.
#include "engine/device/DeviceCalls.h"
#include "game/menu/debug/ApiTesterModel.h"
#include "game/menu/debug/DebugGachaConductor.h"
#include "game/menu/debug/DebugMenuModel.h"
#include "game/menu/debug/FPSCounterView.h"
#include "game/menu/debug/NameIDTable.h"
#include "game/menu/debug/ReadableAnswer.h"
#include "game/menu/debug/ServerSelectButton.h"
#include "game/menu/debug/VibrationTestModel.h"
#include "game/server/ServerAnswers.h"
#include "game/sound/BeatSync.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

TEST(FrameRateTest, IsThatOfTheLastHundredFrames) {
    struct Case {
        float seconds;
        int rate;
    };
    for (const auto& [seconds, rate] : {Case{1 / 32.f, 32}, {0.0334f, 30}, {1 / 60.f, 61}, {0, 0}}) {
        FrameRateMeter meter;
        for (int i = 0; i < 130; ++i) meter.Sample(seconds);
        EXPECT_EQ(meter.FrameRate.Get(), rate) << seconds;
    }
    FrameRateMeter meter;
    for (int i = 0; i < 100; ++i) meter.Sample(i == 50 ? 1 : 1 / 64.f);
    EXPECT_EQ(meter.FrameRate.Get(), 40);
    for (int i = 0; i < 51; ++i) meter.Sample(1 / 64.f);
    EXPECT_EQ(meter.FrameRate.Get(), 64);
}

TEST(ReadableAnswerTest, ShowsEachValueAndNoSecret) {
    EXPECT_THAT(ReadableAnswer(R"({"accessToken":"abc","player":{"id":7}})"),
                ElementsAre("{", testing::HasSubstr("\"accessToken\": \"••••"), testing::HasSubstr("player"),
                            testing::HasSubstr("\"id\": 7"), testing::HasSubstr("}"), "}"));
    EXPECT_THAT(ReadableAnswer("<html>\nBad gateway"), ElementsAre("<html>", "Bad gateway"));
}

TEST(ResolveAddressTest, ReplacesWhatFollowsTheLastSlash) {
    const std::map<std::string, std::string> cases = {{"https://a.example/movies/", "https://a.example/movies/tap.mp4"},
                                                      {"https://a.example/movies", "https://a.example/tap.mp4"},
                                                      {"https://a.example", "https://a.example/tap.mp4"},
                                                      {"https://a.example/m/?path=/x/", "https://a.example/m/tap.mp4"}};
    for (const auto& [base, whole] : cases) EXPECT_EQ(ResolveAddress(base, "tap.mp4"), whole);
}

TEST(DataFilesTest, AreReadWhole) {
    const auto names = ReadJson<NameIDTable>(R"({"Table": [{"Name": "Koharu", "Id": "chr_01"}]})");
    EXPECT_EQ(names.Table.at(0).Id, "chr_01");
    const auto draw = ReadJson<DebugGachaConductor>(
        R"({"_working": true, "_forceDrawnCount": 3, "_forceUnitList": ["TUT"], "_dummyGainedObjects": [{"type": "card"}]})");
    EXPECT_TRUE(draw.IsWorking());
    EXPECT_EQ(draw.ForceDrawnCount(), 3);
    EXPECT_EQ(draw.DummyGainedObjects().at(0).type, "card");
    EXPECT_EQ(DebugGachaConductor::UnitId(DebugUnit::TUT), "UNT_TUT_001");
    EXPECT_EQ(DebugGachaConductor::UnitId(DebugUnit::None), "UNT_U01_001");
}

TEST(BeatSyncTest, CountsThroughAChangeOfTempoInABar) {
    const MusicAsset song{.tempoCodes = {{.Tempo = 120, .Time = 1},
                                         {.Tempo = 60, .Time = 2, .CalculatedBeat = 2, .CalculatedMeasure = 0.5f}}};
    struct Case {
        double seconds;
        float tempo;
        unsigned bar, beat;
        float progress;
    };
    for (const Case& moment : {Case{0.5, 0, 0, 0, 0}, {1.75, 120, 0, 1, 0.5f}, {3.25, 60, 0, 3, 0.25f}, {5, 60, 1, 1, 0}}) {
        const BeatSync sync = BeatSync::At(song, moment.seconds);
        EXPECT_EQ(sync.tempo, moment.tempo) << moment.seconds;
        EXPECT_EQ(sync.barCount, moment.bar) << moment.seconds;
        EXPECT_EQ(sync.beatCount, moment.beat) << moment.seconds;
        EXPECT_FLOAT_EQ(sync.beatProgress, moment.progress) << moment.seconds;
    }
}

// ---- In the game's shell

struct ToolsTest : AppTest {};

TEST_F(ToolsTest, PulsesComeInTheirInterval) {
    double now = 0;
    auto& vibration = Get<VibrationService>();
    vibration.realSeconds = [&now] { return now; };
    vibration.IsEnabled = true;
    const auto count = [&](VibrationTestModel& test, float seconds) {
        DeviceCalls::Clear();
        for (const double end = now + seconds; now < end; now += 1 / 64.) test.Tick(1 / 64.f);
        return DeviceCalls::Of("vibrate").size();
    };
    VibrationTestModel& test = Get<VibrationTestModel>();
    test.StartPulses(3, 500);
    EXPECT_EQ(count(test, 0.45f), 0);
    test.StartPulses(9, 1);  // one series at a time
    EXPECT_EQ(count(test, 0.5f), 1);
    EXPECT_EQ(count(test, 2), 1);
    for (const int none : {0, -5}) {
        DeviceCalls::Clear();
        test.StartPulses(none, 500);
        EXPECT_EQ(DeviceCalls::Of("vibrate").size(), 1);
        EXPECT_EQ(count(test, 1), 0);
    }
}

TEST_F(ToolsTest, WhatWaitsForOtherAnswersSendsNothing) {
    auto& tester = Get<ApiTesterModel>();
    int sent = 0;
    ServerAnswers::Came.Subscribe(&Get<GameServer>(), [&](const GameServerRequest&, const HttpResult&) { ++sent; });
    EXPECT_EQ(tester.ServerApis().size(), 48);
    for (const char* name : {"GiftsRecv", "GiftsAllRecv", "LoginBonusesRecv", "MissionsRecv", "FriendProfile", "CardsEnhance",
                             "CardsLimitBreak", "GachasPlay", "GameContinue", "GameRetire", "GameRetry", "GameFinish",
                             "Exchange", "playersme"})
        EXPECT_FALSE(Await(tester.CallServerApiAsync(name))) << name;
    EXPECT_EQ(sent, 0);
}

TEST_F(ToolsTest, AServerEntryDoesAllThatItWasGiven) {
    Scene& scene = _world.CreateScene("servers");
    Object& entry = BuildObject("<Canvas><ServerItem/></Canvas>", scene);
    _world.Step(1 / 60.f);
    auto& server = *entry.GetInChildren<ServerSelectButton>().front();
    int first = 0, second = 0;
    server.Initialize("Stage", "https://a.example", [&] { ++first; });
    server.Initialize("Stage", "https://a.example", [&] { ++second; });
    entry.GetInChildren<Button>().front()->Click();
    EXPECT_EQ(first * 10 + second, 11);
}
