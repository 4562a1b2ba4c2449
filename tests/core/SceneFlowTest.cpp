// The way of a screen from its file to the player, and what becomes of flows whose objects end before them.
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/World.h"

using namespace engine;

namespace {

std::vector<std::string> said;

struct Screen : Component {
    void Say(std::string_view what) { said.push_back(GetObject().GetScene().Name() + " " + std::string(what)); }

    Task<> Focus() {
        Say("focus");
        co_await NextFrame(3);
        Say("filled");
    }

    void Wake() override { Say("wake"); }
    void OnEnable() override { Say("enable"); }
    Task<> Start() override {
        Say("start");
        co_await NextFrame();
        Say("bound");
    }
    void Update() override {
        if (!std::exchange(hasStepped, true)) Say("update");
    }
    void OnDisable() override { Say("disable"); }
    void OnDestroy() override { Say("destroy"); }

    Event<> closed;
    bool hasStepped = false;
};

Screen& ScreenOf(const Ref<Scene>& scene) { return *scene->Roots()[0]->Get<Screen>(); }

struct SceneFlowTest : testing::Test {
    World world;
    std::vector<std::string> logged;

    SceneFlowTest() {
        said.clear();
        world.buildScene = [](Scene& scene) { scene.AddRoot("root").Add<Screen>(); };
        SetLogSink([this](LogLevel level, std::string_view text) {
            if (level >= LogLevel::Warning) logged.emplace_back(text);
        });
    }
    ~SceneFlowTest() override { SetLogSink(nullptr); }

    // What the navigator does with the scenes of a screen that is entered for the first time.
    static Task<> Enter(World* world) {
        std::vector<Ref<Scene>> scenes;
        for (const char* name : {"One", "Two"}) {
            const Ref<Scene> scene = co_await world->LoadScene(name);
            scene->Roots()[0]->SetActive(false);
            scenes.push_back(scene);
        }
        for (const Ref<Scene>& scene : scenes) co_await ScreenOf(scene).Focus();
        for (const Ref<Scene>& scene : scenes) {
            scene->Roots()[0]->SetActive(true);
            ScreenOf(scene).Say("in");
        }
    }
};

using Words = std::vector<std::string>;

struct Ender : Component {
    enum Where { InEvent, InStep, InRoutine, InSend } where;
    std::vector<std::string> memory{"still", "here"};
    Event<> event;
    FIELDS(Ender, ())
    METHODS(Ender, Component, End)

    void End() {
        GetObject().DestroyNow();
        said.push_back(memory[0] + " " + memory[1]);
    }
    Routine Run() {
        co_await NextFrame();
        End();
        co_await NextFrame();
        said.push_back("never");
    }
    void Update() override {
        if (where == InStep) End();
    }
};

}  // namespace

TEST_F(SceneFlowTest, AScreenIsFilledBeforeItIsShownAndStartsAfterwards) {
    const Task<> entry = Enter(&world);
    ASSERT_TRUE(world.StepUntil([&] { return entry.IsDone(); }));
    world.Step(0.01f);
    world.Step(0.01f);
    EXPECT_EQ(said, (Words{"One wake",   "One enable", "One disable", "Two wake",   "Two enable", "Two disable",  //
                           "One focus",  "One filled", "Two focus",   "Two filled",                               //
                           "One enable", "One in",     "Two enable",  "Two in",                                   //
                           "One start",  "Two start",  "One update",  "Two update", "One bound",  "Two bound"}));
}

TEST_F(SceneFlowTest, AFlowEndsQuietlyWhenItsSceneIsGone) {
    const Task<> entry = Enter(&world);
    ASSERT_TRUE(world.StepUntil([&] { return !said.empty() && said.back() == "One focus"; }));
    const Task<> unload = world.UnloadScene("One");
    ASSERT_TRUE(world.StepUntil([&] { return entry.IsDone() && unload.IsDone(); }));
    EXPECT_TRUE(entry.HasFailed());
    EXPECT_EQ(said.back(), "One destroy");
    EXPECT_EQ(logged, Words{});
}

// Its memory outlives the call that it is in; the address sanitizer watches.
TEST_F(SceneFlowTest, AnObjectMayEndItselfInTheMiddleOfItsOwnCall) {
    for (const auto where : {Ender::InEvent, Ender::InStep, Ender::InRoutine, Ender::InSend}) {
        said.clear();
        Object& object = world.CreateScene("Test").AddRoot("ender");
        const Ref<Object> child = object.AddChild("child");
        const Ref<Ender> ender = object.Add<Ender>();
        ender->where = where;
        ender->event.Subscribe(ender.Get(), [&] { ender->End(); });
        if (where == Ender::InEvent) ender->event.Raise();
        if (where == Ender::InRoutine) ender->StartRoutine(ender->Run());
        if (where == Ender::InSend) object.Send("End");
        world.Step(0.01f);
        EXPECT_EQ(said, Words{"still here"}) << where;
        EXPECT_FALSE(ender || child) << where;
    }
}

TEST_F(SceneFlowTest, WhatFailsInEveryFrameIsSaidOnce) {
    struct Failing : Component {
        void Update() override { throw std::runtime_error("no such song"); }
    };
    world.CreateScene("Test").AddRoot("failing").Add<Failing>();
    for (int i = 0; i < 5; ++i) world.Step(0.01f);
    ASSERT_EQ(logged.size(), 1u);
    EXPECT_NE(logged[0].find("Update failed: no such song"), std::string::npos) << logged[0];
}
