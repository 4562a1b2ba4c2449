#include "engine/motion/Animator.h"

#include <gtest/gtest.h>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

namespace {

// Writes down what its clips call.
struct Listener : Component {
    FIELDS(Listener, ())
    METHODS(Listener, Component, Stamp, Count, Say, Shake, JumpToEnd, GiveUp)
    void Stamp() { heard += "stamp "; }
    void Count(int index) { heard += Join("count", index, " "); }
    void Say(std::string words) { heard += words + " "; }
    void Shake(std::vector<float> strength) { heard += Join("shake", strength[0], "/", strength[1], " "); }
    void JumpToEnd(int frame) { Get<Animator>()->Play(Get<Animator>()->StateName(), float(frame) / 60); }
    void GiveUp() { GetObject().SetActive(false); }
    std::string heard;
};

class AnimatorTest : public testing::Test {
  protected:
    // Each test names its own clips: those once read are kept.
    Animator& Play(const std::string& clips, std::string text, const std::string& state) {
        SetAssetReader([text](std::string_view) { return text; });
        BuildScope building;
        Animator& animator = root.Add<Animator>();
        for (const FieldInfo& field : FindClass(animator)->fields(animator)) {
            if (field.name == "_clips") field.type->read(field.address, clips);
            if (field.name == "_play") field.type->read(field.address, state);
        }
        building.Finish();
        SetAssetReader(nullptr);
        return animator;
    }
    std::string Heard() { return std::exchange(listener.heard, ""); }
    float X() const { return panel.transform.LocalPosition().x; }

    World world;
    Object& root = world.CreateScene("Test").AddRoot("root");
    Listener& listener = root.Add<Listener>();
    Object& panel = root.AddChild("panel");
};

TEST_F(AnimatorTest, ATimelineMovesCallsAndGivesBack) {
    panel.transform.SetLocalPosition({7, 0, 0});
    Animator& animator = Play("Result", R"(
# Slides in, counts and rests.
Skip -> Idle
state In
  0    panel  move -100 0  scale 2  active false
  0    Say(hello there)
  1    panel  move 0 0 Linear  scale 1  active true
  1    Count(3)
  1.5  Shake(2, 0.5)  # strong
  2    Stamp
  2    -> Idle
state Idle
)",
                              "In");
    EXPECT_EQ(X(), -93);
    EXPECT_EQ(Heard(), "hello there ");
    world.Step(0.5f);
    EXPECT_EQ(X(), -43);
    EXPECT_FALSE(panel.IsActiveSelf());
    panel.transform.SetLocalPosition({9, 0, 0});  // the window has changed, and it belongs elsewhere
    world.Step(1);
    EXPECT_TRUE(panel.IsActiveSelf());
    EXPECT_EQ(X(), 9);
    EXPECT_EQ(Heard(), "count3 shake2/0.5 ");
    world.Step(0.6f);
    EXPECT_EQ(Heard(), "stamp ");
    EXPECT_TRUE(animator.IsIn("Idle"));

    // Skipped on the way: all stands as at the end, and nothing more is called.
    animator.Play("In");
    world.Step(0.9f);
    Heard();
    animator.SetTrigger("Skip");
    world.Step(0.2f);
    EXPECT_TRUE(animator.IsIn("Idle"));
    EXPECT_EQ(X(), 9);
    EXPECT_EQ(panel.transform.LocalScale().x, 1);
    EXPECT_EQ(Heard(), "");

    // A second tap while it rests skips nothing that is played later.
    animator.SetTrigger("Skip");
    world.Step(0.1f);
    animator.Play("In");
    world.Step(0.1f);
    EXPECT_TRUE(animator.IsIn("In"));
}

TEST_F(AnimatorTest, ValuesChooseTheWay) {
    Animator& animator = Play("Stage", R"(
state Wait
  1    Tapped Pattern=2 -> Gold
  1    Tapped !IsSR -> Plain
state Plain
state Gold
  0.5  -> Wait
)",
                              "Wait");
    const auto tapAndLook = [&] {
        animator.SetTrigger("Tapped");
        world.Step(0.3f);
        return animator.StateName();
    };
    EXPECT_EQ(tapAndLook(), "Wait");  // too early, but not forgotten
    world.Step(1);
    EXPECT_EQ(animator.StateName(), "Plain");

    animator.Play("Wait", 1);
    animator.SetValue("IsSR", 1);
    EXPECT_EQ(tapAndLook(), "Wait");
    animator.SetValue("Pattern", 2);
    world.Step(0.1f);
    EXPECT_EQ(animator.StateName(), "Gold");
    world.Step(0.6f);
    EXPECT_EQ(animator.StateName(), "Wait");
    EXPECT_NEAR(animator.StateTime(), 0.1f, 1e-5);  // what a frame has too much belongs to what follows
}

TEST_F(AnimatorTest, WhatWasJumpedOverIsNotCalled) {
    Play("Tickets", R"(
state In
  1  JumpToEnd(180)
  2  Stamp
  3  Count(1)
  4  Count(2)
)",
         "In");
    world.Step(1.5f);
    EXPECT_EQ(Heard(), "count1 ");
    world.Step(1.1f);
    EXPECT_EQ(Heard(), "count2 ");
}

TEST_F(AnimatorTest, SwitchedOffOnTheWayItBeginsAnew) {
    Animator& animator = Play("Leave", R"(
Go -> Out
state In
  0  panel move 50 0  active false
  1  GiveUp
  1  Stamp
state Out
)",
                              "In");
    animator.SetTrigger("Stay");
    world.Step(1.5f);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(X(), 0);
    EXPECT_TRUE(panel.IsActiveSelf());
    animator.SetTrigger("Go");
    world.Step(1);
    EXPECT_EQ(animator.StateName(), "");

    root.SetActive(true);
    EXPECT_TRUE(animator.IsIn("In"));
    EXPECT_EQ(X(), 50);
}

TEST_F(AnimatorTest, AFadeBeginsWithWhatIsSeen) {
    Animator& animator = Play("Poses", R"(
state Left
  0  panel move -100 0  angle 170
state Right
  0  panel move 100 0  angle -170  active false
state Rest
)",
                              "Left");
    animator.Play("Right", 0, 1);
    EXPECT_EQ(X(), -100);
    EXPECT_FALSE(panel.IsActiveSelf());  // nothing lies between
    world.Step(0.5f);
    world.Step(0.25f);
    EXPECT_NEAR(X(), 50, 0.01f);
    EXPECT_NEAR(panel.transform.Angle(), -175, 0.1f);  // the short way round
    animator.Play("Rest", 0, 1);
    world.Step(0.5f);
    EXPECT_NEAR(X(), 25, 0.01f);
    animator.Play("Rest");
    EXPECT_EQ(X(), 0);
}

TEST(ClipSetTest, MistakesAreNamedWithTheirLines) {
    const std::pair<const char*, const char*> cases[] = {
        {"state In\n 0 panel mvoe 1 2", "x.clip:2: 'mvoe' is not one of move"},
        {"state In\n 0 panel scale 1 OutBcak", "x.clip:2: 'OutBcak' is not a number"},
        {"state In\n 1 -> Idel\nstate Idle", "x.clip: there is no state 'Idel' (did you mean 'Idle'?)"},
        {"0 Stamp", "x.clip:1: only ways can stand before the first state"},
        {"state In\n Stamp", "x.clip:2: expected a time"},
        {"state In\nstate In", "x.clip:2: there are two states 'In'"},
        {"state In\n 0 Count(1", "x.clip:2: a bracket isn't closed"},
    };
    for (const auto& [text, message] : cases) try {
            ClipSet::Read(text, "x.clip");
            ADD_FAILURE() << text;
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
}

}  // namespace

}  // namespace engine
