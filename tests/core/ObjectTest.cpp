#include <gtest/gtest.h>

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
