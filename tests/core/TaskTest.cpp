#include <gtest/gtest.h>

#include "engine/core/World.h"

using namespace engine;

struct TaskTest : testing::Test {
    World world;
    std::vector<std::string> said;
    static Task<> Follow(Task<int> task, std::vector<std::string>* said) {
        try {
            const int value = co_await task;
            said->push_back("got " + std::to_string(value));
        } catch (const Cancelled&) {
            said->push_back("cancelled");
        } catch (const std::exception& e) {
            said->push_back(e.what());
        }
    }
};

static Task<int> Answer(Completion<int> answer) { co_return co_await answer; }

TEST_F(TaskTest, TheWaiterGoesOnInsideTheCompletingCall) {
    const Completion<int> answer;
    Follow(Answer(answer), &said);
    const Task<int> shared = Answer(answer);
    Follow(shared, &said);
    Follow(shared, &said);
    answer.SetResult(7);
    answer.SetResult(8);
    EXPECT_EQ(said, (std::vector<std::string>{"got 7", "got 7", "got 7"}));

    const Completion<int> failing;
    Follow(Answer(failing), &said);
    failing.SetError(std::make_exception_ptr(std::runtime_error("broken")));
    EXPECT_EQ(said.back(), "broken");
}

static Task<> Sleep(std::vector<std::string>* said, const char* name, double ms, CancelToken token) {
    try {
        co_await Delay(ms, token);
        said->push_back(name);
    } catch (const Cancelled&) {
        said->push_back(std::string(name) + " cancelled");
    }
}

TEST_F(TaskTest, WaitsFollowFrameTimeAndTokens) {
    const CancelSource source;
    const CancelSource inner(source.Token());
    Sleep(&said, "short", 20, {});
    Sleep(&said, "none", 0, {});
    Sleep(&said, "long", 50, inner.Token());
    EXPECT_TRUE(said.empty());
    world.Step(0.01f);
    EXPECT_EQ(said, (std::vector<std::string>{"none"}));
    world.Step(0.011f);
    source.Cancel();
    EXPECT_EQ(said.back(), "short");
    world.Step(0.001f);
    EXPECT_EQ(said.back(), "long cancelled");
}

struct Worker : Component {
    std::vector<std::string>* said;
    std::string name;
    FIELDS(Worker, (), name)
    Routine Count(int steps) {
        for (int i = 0; i < steps; ++i) {
            said->push_back(name + std::to_string(i));
            co_await NextFrame();
        }
        said->push_back(name + " done");
    }
    Routine StopMyself() {
        StopAllRoutines();
        said->push_back("after the stop");
        StartRoutine(Count(2));
        co_await NextFrame();
        said->push_back("never");
    }
    Task<> Outlive(Completion<> signal) {
        co_await signal;
        said->push_back("still there " + name);  // its memory is kept
        GetObject();                             // but it is no longer on an object
        said->push_back("never");
    }
};

TEST_F(TaskTest, RoutinesEndWithTheirComponent) {
    Scene& scene = world.CreateScene("Test");
    Worker& worker = scene.AddRoot("w").Add<Worker>();
    worker.said = &said;
    const RoutineHandle handle = worker.StartRoutine(worker.Count(3));
    EXPECT_EQ(said, (std::vector<std::string>{"0"}));
    world.Step(0.01f);
    EXPECT_EQ(said.back(), "1");
    worker.SetEnabled(false);
    EXPECT_FALSE(handle.IsRunning());
    world.Step(0.01f);
    worker.SetEnabled(true);
    world.Step(0.01f);
    EXPECT_EQ(said.size(), 2u);

    said.clear();
    worker.StartRoutine(worker.StopMyself());
    world.Step(0.01f);
    world.Step(0.01f);
    EXPECT_EQ(said, (std::vector<std::string>{"after the stop", "0", "1", " done"}));
}

TEST_F(TaskTest, FlowsOutliveTheirComponentSafely) {
    Scene& scene = world.CreateScene("Test");
    Object& object = scene.AddRoot("w");
    Worker& worker = object.Add<Worker>();
    worker.said = &said;
    worker.name = "w";
    const Completion<> signal;
    const Task<> flow = worker.Outlive(signal);
    object.DestroyNow();
    signal.SetResult();
    EXPECT_EQ(said, (std::vector<std::string>{"still there w"}));
    EXPECT_TRUE(flow.HasFailed());
}

static Task<> Enter(Semaphore door, std::vector<std::string>* said, std::string name) {
    const ScopeGuard place = co_await door.Enter();
    said->push_back(name + " in");
    co_await NextFrame();
    said->push_back(name + " out");
}

TEST_F(TaskTest, ASemaphoreLetsALimitedNumberIn) {
    const Semaphore door(1);
    const Task<> all = WhenAll({Enter(door, &said, "a"), Enter(door, &said, "b")});
    EXPECT_TRUE(world.StepUntil([&] { return all.IsDone(); }));
    EXPECT_EQ(said, (std::vector<std::string>{"a in", "a out", "b in", "b out"}));
}

TEST_F(TaskTest, EventsMayChangeWhileTheyAreRaised) {
    Event<int> event;
    Subscription second;
    event.Subscribe([&](int) {
        said.push_back("first");
        second.End();
        event.Subscribe([&](int) { said.push_back("late"); });
    });
    second = event.Subscribe([&](int) { said.push_back("second"); });
    event.Subscribe([](int) { throw std::runtime_error("a listener fails"); });
    event.Subscribe([&](int) { said.push_back("last"); });
    event.Raise(1);
    EXPECT_EQ(said, (std::vector<std::string>{"first", "last"}));

    Observable<int> value(1);
    std::vector<int> seen;
    value.Subscribe(nullptr, [&](int now) { seen.push_back(now); });
    value = 1;
    value = 2;
    value.Publish();
    EXPECT_EQ(seen, (std::vector{1, 2, 2}));
}

// Flows that nobody finishes are cancelled with the world; the leak checker watches.
TEST(WorldTest, EndsOpenFlows) {
    std::vector<std::string> said;
    {
        World world;
        Sleep(&said, "sleep", 1000, {});
        TaskTest::Follow(Answer(Completion<int>()), &said);
    }
    EXPECT_EQ(said, (std::vector<std::string>{"sleep cancelled", "cancelled"}));
}
