#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/motion/Tween.h"

using namespace engine;

struct TweenTest : testing::Test {
    World world;
    Object& object = world.CreateScene("Test").AddRoot("box");
    std::string said;

    Tween Move(float to, float seconds) { return TweenMove(object, {to, 0}, seconds).SetEase(Ease::Linear); }
    float X() const { return object.transform.LocalPosition().x; }
};

TEST_F(TweenTest, StartsFromWhatItFinds) {
    Move(10, 1).SetDelay(0.5f).OnComplete([&] { said += "done"; });
    object.transform.SetLocalPosition({4, 0, 0});
    world.Step(0.25f);
    EXPECT_EQ(X(), 4);
    object.transform.SetLocalPosition({6, 0, 0});
    world.Step(0.75f);
    EXPECT_EQ(X(), 8);
    object.SetActive(false);
    world.Step(0.6f);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(said, "done");
}

TEST_F(TweenTest, EndsInEveryWay) {
    Tween killed = Move(10, 1).OnComplete([&] { said += "killed "; });
    world.Step(0.5f);
    killed.Kill();
    world.Step(1);
    EXPECT_EQ(X(), 5);

    Tween completed = Move(7, 1).OnComplete([&] { said += "completed "; });
    completed.Complete();
    EXPECT_EQ(X(), 7);

    Tween yoyo = Move(9, 1).SetLoops(2, Loop::Yoyo);
    world.Step(1.5f);
    EXPECT_EQ(X(), 8);
    world.Step(1);
    EXPECT_EQ(X(), 7);
    EXPECT_FALSE(yoyo.IsActive());

    Move(3, 0).OnComplete([&] { said += "at once"; });
    EXPECT_EQ(X(), 7);
    world.Step(0.01f);
    EXPECT_EQ(X(), 3);
    EXPECT_EQ(said, "completed at once");

    const Task<> waiting = Move(100, 10).Finished();
    object.Destroy();
    world.Step(0.01f);
    world.Step(0.01f);
    EXPECT_TRUE(waiting.IsDone());
}
