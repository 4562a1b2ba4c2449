// Who waits for an effect, and what an impatient reader does to it.
#include <gtest/gtest.h>

#include "game/story/workshop/Rehearsal.h"

using namespace game;

namespace {

struct Times {
    double row = 0, line = 0,
           page = 0;  // seconds until the row behind the effect, a line's and the page's end are over
};

Times Read(const std::string& waitType, bool isImpatient) {
    World world;
    const std::string sheet = "Command\tArg1\tArg6\tWaitType\tPageCtrl\tText\n*Start\nWaitEffectTime\t\t0.5\t" +
                              waitType +
                              "\nSe\trow\n\t\t\t\tInput\tOne line\nSe\tline\n\t\t\t\t\tand another.\nSe\tpage\n";
    Rehearsal reader({{{"test", {}, {{"Start", sheet}}}}});
    AdvEngine& engine = reader.Engine();
    Times times;
    engine.ScenarioPlayer().OnBeginCommand.Subscribe([&](const AdvCommand& command) {
        const std::string_view name = command.RowData().Cell(AdvColumnName::Arg1);
        const double now = world.time.now;
        if (name == "row") times.row = now;
        if (name == "line") times.line = now;
        if (name == "page") times.page = now;
    });
    engine.StartGame();
    for (int frame = 0; frame < 100 && !engine.IsEndScenario(); ++frame) {
        reader.Tap();
        if (isImpatient) engine.Page().InputSendMessage(), engine.UiManager().IsInputTrig = true;
        world.Step(1 / 60.f);
    }
    EXPECT_TRUE(engine.IsEndScenario()) << waitType;
    return times;
}

TEST(WaitTest, AnEffectHoldsUpWhatItSays) {
    struct Case {
        const char* waitType;
        bool row, line, page;  // wait for it
        bool isEndedByTaps;
    };
    const Case cases[] = {
        {"", true, true, true, false},
        {"PageWait", false, false, true, false},
        {"InputWait", false, true, true, false},
        {"Add", false, true, true, false},
        {"NoWait", false, false, false, true},
        {"Skippable", true, true, true, true},
        {"PageWaitSkippable", false, false, true, true},
        {"InputWaitSkippable", false, true, true, true},
        {"AddSkippable", false, true, true, true},
        {"SkippableOnWaitThread", true, true, true, false},
        {"SkipOnInput", false, false, false, true},
        {"SkipOnBrPage", false, false, false, true},
    };
    for (const auto& [waitType, row, line, page, isEndedByTaps] : cases) {
        const Times patient = Read(waitType, false);
        EXPECT_EQ(patient.row >= 0.5, row) << waitType;
        EXPECT_EQ(patient.line >= 0.5, line) << waitType;
        EXPECT_EQ(patient.page >= 0.5, page) << waitType;
        EXPECT_EQ(Read(waitType, true).page < 0.5, isEndedByTaps) << waitType;
    }
}

// When each row "Se" began, for a reader who taps as soon as a line waits for it.
std::vector<double> SoundTimes(const std::string& rows) {
    World world;
    Rehearsal reader({{{"test", {}, {{"Start", "Command\tArg1\tArg6\tWaitType\tText\n*Start\n" + rows}}}}});
    AdvEngine& engine = reader.Engine();
    std::vector<double> times;
    engine.ScenarioPlayer().OnBeginCommand.Subscribe([&](const AdvCommand& command) {
        if (command.Is("Se")) times.push_back(world.time.now);
    });
    engine.StartGame();
    for (int frame = 0; frame < 200 && !engine.IsEndScenario(); ++frame) {
        if (engine.Page().IsWaitBrPage()) engine.UiManager().OnPointerDown();
        world.Step(1 / 60.f);
    }
    return times;
}

TEST(WaitTest, ATapThatTurnsThePageEndsNothingInOtherThreads) {
    for (const char* rows :
         {"\t\t\t\tHere it comes.\nThread\t*Dark\nWait\t\t1\nEndScenario\n*Dark\nWaitEffectTime\t\t0.5\tSkippable\n",
          "Thread\t*Dark\n\t\t\t\tHere it comes.\nWaitThread\t*Dark\nEndScenario\n"
          "*Dark\nWaitEffectTime\t\t0.5\tSkippableOnWaitThread\n"}) {
        const std::vector<double> times = SoundTimes(std::string(rows) + "Se\tover\n");
        ASSERT_EQ(times.size(), 1u) << rows;
        EXPECT_GE(times[0], 0.5) << rows;
    }
}

TEST(WaitTest, ThreadsFromOneLabelWaitEachForItself) {
    for (const std::string wait : {"Wait", "WaitEffectTime"}) {
        const std::string drop = "*Drop\n" + wait + "\t\t0.5\nSe\tdrop\nEndThread\n";
        const std::vector<double> times =
            SoundTimes("Thread\t*Drop\nWait\t\t0.3\nThread\t*Drop\nWait\t\t1\nEndScenario\n" + drop);
        ASSERT_EQ(times.size(), 2u) << wait;
        EXPECT_NEAR(times[1] - times[0], 0.3, 0.05) << wait;
    }
}

// What runs beside a waiting row uses up no tap but its own.
TEST(WaitTest, ATapCountsForEachThread) {
    World world;
    constexpr const char* sheet =
        "Command\tArg1\tArg6\n*Start\nThread\t*Busy\nWaitInput\nEndScenario\n*Busy\nWait\t\t0.001\nJump\t*Busy\n";
    Rehearsal reader({{{"test", {}, {{"Start", sheet}}}}});
    reader.mostFrames = 20;
    EXPECT_TRUE(reader.Play());
}

}  // namespace
