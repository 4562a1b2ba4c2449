#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/TemplatePool.h"
#include "engine/core/World.h"

using namespace engine;

namespace {
std::vector<std::string> said;
}

struct Talker : Component {
    std::string word;
    Ref<Talker> friendOfMine;
    Ref<Object> place;
    std::vector<int> numbers;
    FIELDS(Talker, (), word, friendOfMine, place, numbers)
    METHODS(Talker, Component, Hear, Shout)

    void Hear(std::string text) { Say("hears " + text); }
    void Shout() { Say("shouts"); }
    void Say(const std::string& what) { said.push_back(GetObject().name + " " + what); }

    void Wake() override { Say("wakes"); }
    void OnEnable() override { Say("on"); }
    Task<> Start() override {
        Say("starts");
        co_return;
    }
    void Update() override { Say("steps"); }
    void OnDisable() override { Say("off"); }
    void OnDestroy() override { Say("ends"); }
};

struct ObjectTest : testing::Test {
    World world;
    Scene& scene = world.CreateScene("Test");
    ObjectTest() { said.clear(); }
    static std::vector<std::string> Said() { return std::exchange(said, {}); }
};

using Words = std::vector<std::string>;

TEST_F(ObjectTest, HooksComeInOrder) {
    {
        BuildScope building;
        Object& a = scene.AddRoot("a");
        a.Add<Talker>();
        a.AddChild("b").Add<Talker>();
        EXPECT_EQ(Said(), Words{});
    }
    EXPECT_EQ(Said(), (Words{"a wakes", "b wakes", "a on", "b on"}));

    Object& a = *scene.Roots()[0];
    Object& b = *a.Children()[0];
    b.SetActive(false);
    world.Step(0.01f);
    EXPECT_EQ(Said(), (Words{"b off", "a starts", "a steps"}));
    b.SetActive(true);
    world.Step(0.01f);
    EXPECT_EQ(Said(), (Words{"b on", "b starts", "a steps", "b steps"}));

    a.Destroy();
    EXPECT_EQ(world.FindByName("b"), &b);
    const Ref<Object> handle = b;
    world.Step(0.01f);
    EXPECT_EQ(Said(), (Words{"a steps", "b steps", "b off", "b ends", "a off", "a ends"}));
    EXPECT_FALSE(handle);
    EXPECT_THROW(handle->SetActive(true), DeadHandle);
    EXPECT_THROW(Ref<Object>()->SetActive(true), std::logic_error) << "a mistake, not an everyday end";
}

TEST_F(ObjectTest, ScenesAreLoadedAwakeButNotStarted) {
    world.buildScene = [](Scene& built) {
        built.AddRoot(built.Name() + ".root").Add<Talker>();
        if (built.Name() == "Broken") throw std::runtime_error("no such scene");
    };
    std::string error;
    const auto enter = [](World* world, std::string* error) -> Task<> {
        const Ref<Scene> loaded = co_await world->LoadScene("One");
        said.push_back("loaded");
        for (auto& root : loaded->Roots()) root->SetActive(false);
        co_await NextFrame(3);
        loaded->Roots()[0]->SetActive(true);
        co_await NextFrame();
        co_await world->UnloadScene("One");
        try {
            co_await world->LoadScene("Broken");
        } catch (const std::exception& e) {
            *error = e.what();
        }
    }(&world, &error);
    EXPECT_TRUE(world.StepUntil([&] { return enter.IsDone(); }));
    EXPECT_EQ(Said(), (Words{"One.root wakes", "One.root on", "loaded", "One.root off", "One.root on",
                             "One.root starts", "One.root steps", "One.root steps", "One.root off", "One.root ends",
                             "Broken.root wakes", "Broken.root on", "Broken.root off", "Broken.root ends"}));
    EXPECT_EQ(error, "no such scene");
    EXPECT_EQ(world.Scenes().size(), 1u);
}

TEST_F(ObjectTest, ClonesPointIntoThemselves) {
    Object& outside = scene.AddRoot("outside");
    Object& original = scene.AddRoot("original");
    original.MarkTemplate();
    Talker& talker = original.Add<Talker>();
    Object& child = original.AddChild("child");
    Talker& inner = child.Add<Talker>();
    talker.word = "hello";
    talker.numbers = {1, 2};
    talker.friendOfMine = inner;
    talker.place = outside;
    EXPECT_EQ(Said(), Words{});  // a template never wakes

    Object& copy = original.Clone(&outside);
    EXPECT_EQ(Said(), (Words{"original wakes", "child wakes", "original on", "child on"}));
    Talker& copied = *copy.Get<Talker>();
    EXPECT_EQ(copied.word, "hello");
    EXPECT_EQ(copied.numbers, (std::vector{1, 2}));
    EXPECT_EQ(copied.place, &outside);
    EXPECT_EQ(copied.friendOfMine, copy.Children()[0]->Get<Talker>());
    EXPECT_EQ(outside.Children().back().get(), &copy);
}

TEST_F(ObjectTest, APoolsCopiesStandInTheOrderInWhichTheyAreRented) {
    Object& place = scene.AddRoot("place");
    TemplatePool<Talker> pool(place.AddChild("original").Add<Talker>(), place);
    pool.Prewarm(3);
    const Talker &first = pool.Rent(), &second = pool.Rent();
    EXPECT_LT(first.GetObject().SiblingIndex(), second.GetObject().SiblingIndex());
}

TEST_F(ObjectTest, MessagesReachListedMethodsOfActiveObjects) {
    Object& a = scene.AddRoot("a");
    a.Add<Talker>();
    Said();
    a.Send("Hear", std::string("you"));
    a.Send("Hear", 5);  // of another kind
    a.Send("Say");      // not listed
    EXPECT_EQ(Said(), Words{"a hears you"});
    EXPECT_TRUE(a.Broadcast("Shout"));
    EXPECT_FALSE(a.Broadcast("Whisper"));
    a.SetActive(false);
    Said();
    a.Send("Shout");
    EXPECT_EQ(Said(), Words{});
}

struct Thrower : Component {
    int steps = 0;
    void Wake() override { throw std::runtime_error("wake"); }
    void Update() override {
        ++steps;
        throw std::runtime_error("update");
    }
};

TEST_F(ObjectTest, AFailingHookEndsOnlyItself) {
    Thrower& thrower = scene.AddRoot("t").Add<Thrower>();
    scene.AddRoot("a").Add<Talker>();
    world.Step(0.01f);
    world.Step(0.01f);
    EXPECT_EQ(thrower.steps, 2);
    EXPECT_EQ(Said().back(), "a steps");
}

TEST_F(ObjectTest, RectanglesFollowTheirAnchors) {
    Object& root = scene.AddRoot("root");
    root.transform.MakeRect();
    root.transform.SetPivot({0, 0});
    root.transform.SetSize({1000, 2000});
    Object& child = root.AddChild("child");
    child.transform.Fill(10, 20, 30, 40);
    EXPECT_EQ(child.transform.Size(), Vec2(940, 1960));
    EXPECT_EQ(child.transform.ToWorld(Vec3(child.transform.Rect().min, 0)), Vec3(40, 30, 0));

    root.SetActive(false);
    root.transform.SetSize({500, 1000});
    EXPECT_EQ(child.transform.Size(), Vec2(440, 960));

    Object& badge = child.AddChild("badge");
    badge.transform.SetAnchors({1, 1}, {1, 1});
    badge.transform.SetSize({50, 50});
    badge.transform.SetAnchoredPosition({-25, -25});
    EXPECT_EQ(badge.transform.Position(), Vec3(455, 965, 0));
    badge.SetParent(&root);
    EXPECT_EQ(badge.transform.Position(), Vec3(455, 965, 0));
    root.transform.SetLocalScale(0.5f);
    EXPECT_EQ(badge.transform.Position(), Vec3(227.5f, 482.5f, 0));

    badge.transform.SetAngle(30);
    badge.transform.SetLocalScale({2, 1, 1});
    const Vec3 corner = badge.transform.ToWorld(Vec3(badge.transform.Rect().min, 0));
    badge.transform.MovePivot({0, 0});
    EXPECT_LT(glm::distance(badge.transform.Position(), corner), 1e-3f);
}

TEST_F(ObjectTest, ANewParentKeepsPlaceTurnAndSize) {
    Object& from = scene.AddRoot("from");
    Object& to = scene.AddRoot("to");
    Object& child = from.AddChild("child");
    from.transform.SetLocalPosition({3, 4, 0});
    to.transform.SetLocalPosition({-1, 2, 0});
    to.transform.SetAngle(30);
    for (const Vec3 own : {Vec3(1, 2, 1), Vec3(0), Vec3(-1, 1, 1)}) {
        for (const Vec3 around : {Vec3(2), Vec3(-1, 1, 1)}) {
            child.SetParent(&from, false);
            child.transform.SetLocalPosition({1, 0, 0});
            child.transform.SetAngle(20);
            child.transform.SetLocalScale(own);
            to.transform.SetLocalScale(around);
            const Mat4 before = child.transform.WorldMatrix();
            child.SetParent(&to);
            for (int i = 0; i < 16; ++i)
                EXPECT_NEAR(child.transform.WorldMatrix()[i / 4][i % 4], before[i / 4][i % 4], 1e-5f) << i;
            child.SetParent(&from);  // what was turned while it had no size shows when it grows again
            EXPECT_NEAR(child.transform.Angle(), 20, 1e-3f);
        }
    }
    to.transform.SetLocalScale(2);
    for (int i = 0; i < 3; ++i) child.transform.SetWorldFrame(Mat4(1));  // as often as one likes
    EXPECT_LT(glm::distance(child.transform.LocalScale(), Vec3(-1, 1, 1)), 1e-4f);
    to.transform.SetLocalScale(0);
    child.SetParent(&to);
    child.SetParent(&from);
    EXPECT_LT(glm::distance(child.transform.LocalScale(), Vec3(-1, 1, 1)), 1e-4f);
}

TEST_F(ObjectTest, AxesTurnOnTheirOwn) {
    Transform& place = scene.AddRoot("card").transform;
    for (float x = 0; x < 400; x += 50) {
        Vec3 angles = place.LocalAngles();
        angles.x = x;
        place.SetLocalAngles(angles);
        EXPECT_EQ(place.LocalAngles(), Vec3(x < 360 ? x : x - 360, 0, 0));
    }
    // z first, then x, then y.
    place.SetLocalAngles({90, 90, 90});
    EXPECT_LT(glm::distance(place.ToWorld({1, 0, 0}), Vec3(1, 0, 0)), 1e-5f);
    for (const Vec3 angles : {Vec3(10, 200, 350), Vec3(90, 30, 0), Vec3(300, 0, 180)}) {
        place.SetLocalAngles(angles);
        const Quat turn = place.LocalRotation();
        place.SetLocalAngles({0, 0, 0});
        (void)place.LocalAngles();
        place.SetLocalRotation(turn);
        EXPECT_LT(glm::distance(place.LocalAngles(), angles), 0.05f);
    }
}

TEST_F(ObjectTest, OneComponentCanBeRemoved) {
    Object& object = scene.AddRoot("a");
    const Ref<Talker> first = object.Add<Talker>(), second = object.Add<Talker>();
    Said();
    object.Remove(*first);
    EXPECT_EQ(Said(), (Words{"a off", "a ends"}));
    EXPECT_FALSE(first);
    EXPECT_EQ(object.Get<Talker>(), second.Get());
    world.Step(0.01f);
    EXPECT_EQ(Said(), (Words{"a starts", "a steps"}));
}

TEST_F(ObjectTest, AMessageOfTheWrongTypeIsLogged) {
    std::string logged;
    SetLogSink([&](LogLevel, std::string_view line) { logged += line; });
    Object& object = scene.AddRoot("a");
    object.Add<Talker>();
    Said();
    object.Send("Hear", std::string("you"));
    object.Send("Leave", 1);
    EXPECT_EQ(logged, "");
    object.Send("Hear", "a literal");
    EXPECT_THAT(logged, testing::HasSubstr("Talker.Hear"));
    EXPECT_EQ(Said(), Words{"a hears you"});
    SetLogSink({});
}

struct Bell {
    int rings = 0;
};
struct Door : std::enable_shared_from_this<Door> {
    Inject<Bell> bell;
    Inject<struct House> house;
};
struct House {
    Inject<Door> door;
    bool ready = false;
    void Initialize() { ready = true; }
};
struct Visitor : Component {
    Inject<House> house;
    bool found = false;
    void Wake() override { found = house && house->door->house.Get() == house.Get(); }
};

TEST_F(ObjectTest, ServicesFindEachOther) {
    Bell bell;
    world.services.BindInstance(bell);
    world.services.Bind<House>();
    world.services.Bind<Door>();
    world.services.Initialize();
    EXPECT_TRUE(world.services.Get<House>().ready);
    EXPECT_TRUE(scene.AddRoot("v").Add<Visitor>().found);
    EXPECT_THROW(scene.container.Get<Object>(), std::runtime_error);
    Bell inner;
    scene.container.BindInstance(inner);
    EXPECT_EQ(&scene.container.Get<Bell>(), &inner);
}
