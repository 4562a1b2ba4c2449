#include "engine/ui/Ui.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/SceneBuilder.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentScaler.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/HoldButton.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

using namespace engine;

// A window of 540 x 960: two units of the design are one pixel.
struct UiTest : testing::Test {
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Test");
    std::vector<std::string> said;
    double now = 0;

    UiTest() { ui.SetWindow({540, 960}); }

    Object& Build(const std::string& xml) {
        Object& canvas = BuildObject("<Canvas>" + xml + "</Canvas>", scene);
        world.Step(0.016f);
        return canvas;
    }
    template <class T>
    T& Get(std::string_view name) {
        T* found = world.FindByName(name)->Get<T>();
        if (!found) throw std::runtime_error("no such component");
        return *found;
    }
    void Listen(std::string_view name) {
        Get<Button>(name).Clicked.Subscribe([this, name = std::string(name)] { said.push_back(name); });
    }
    std::vector<std::string> Said() { return std::exchange(said, {}); }

    void Finger(InputEvent::Kind kind, Vec2 pixel, int finger = 0) {
        now += 0.016;
        ui.Simulate({.kind = kind, .time = now, .finger = finger, .position = pixel});
        world.Step(0.016f);
    }
    void Down(Vec2 pixel, int finger = 0) { Finger(InputEvent::FingerDown, pixel, finger); }
    void Move(Vec2 pixel, int finger = 0) { Finger(InputEvent::FingerMove, pixel, finger); }
    void Up(Vec2 pixel, int finger = 0) { Finger(InputEvent::FingerUp, pixel, finger); }
    void Tap(Vec2 pixel) { Down(pixel), Up(pixel); }
    Vec2 Center(std::string_view name) { return Vec2(world.FindByName(name)->transform.ToWorld(Vec3(world.FindByName(name)->transform.Rect().Center(), 0))); }
    void Type(std::string text) {
        ui.Simulate({.kind = InputEvent::Text, .text = std::move(text)});
        world.Step(0.016f);
    }
    void Compose(std::string text) {
        ui.Simulate({.kind = InputEvent::Composition, .text = std::move(text)});
        world.Step(0.016f);
    }
    void Press(Key key) {
        ui.Simulate({.kind = InputEvent::KeyDown, .key = key});
        world.Step(0.016f);
    }
};
using Words = std::vector<std::string>;

TEST_F(UiTest, AClickNeedsPressAndReleaseOnTheSameFrontMostButton) {
    Build(R"(<Button name="back" size="400 400"><Panel/></Button>
             <Button name="front" size="200 200"><Panel name="face"/><Text text="Go"/></Button>)");
    Listen("back");
    Listen("front");
    const Vec2 middle(270, 480), edge(270 + 80, 480), outside(10, 10);
    Tap(middle);
    EXPECT_EQ(Said(), Words{"front"});
    Tap(edge);
    EXPECT_EQ(Said(), Words{"back"});
    Down(middle), Up(edge);
    EXPECT_EQ(Said(), Words{});
    Down(middle), Move(outside), Move(middle), Up(middle);  // strayed and came back
    EXPECT_EQ(Said(), Words{"front"});
    Down(middle);
    ui.Simulate({.kind = InputEvent::FingerUp, .position = middle, .cancelled = true});
    world.Step(0.016f);
    EXPECT_EQ(Said(), Words{});
    Tap(middle);
    EXPECT_EQ(Said(), Words{"front"});

    // Something that appears over the button swallows the click that is under way.
    Down(middle);
    BuildObject("<Canvas order='10' name='blocker'><Panel/></Canvas>", scene);
    Up(middle);
    Tap(middle);
    EXPECT_EQ(Said(), Words{});
    world.FindByName("blocker")->SetActive(false);

    Get<Button>("front").SetInteractable(false);
    Tap(middle);
    Get<Button>("front").Click();
    EXPECT_EQ(Said(), Words{});
    EXPECT_EQ(ui.FindClickTarget(middle), &Get<Button>("front"));
}

TEST_F(UiTest, LeaningButtonsAreTappedWhereTheyAreSeen) {
    Build(R"(<Button name="left" size="200 400" pos="-100 0" skew="0.5" Skew.from="0"><Panel skew="0.5" Skew.from="0"/></Button>
             <Button name="right" size="200 400" pos="100 0" skew="0.5" Skew.from="0"><Panel skew="0.5" Skew.from="0"/></Button>)");
    Listen("left");
    Listen("right");
    for (const Vec2 point : {Vec2(180, 390), Vec2(320, 570), Vec2(420, 570), Vec2(180, 570)}) Tap(point);
    EXPECT_EQ(Said(), (Words{"left", "left", "right"}));
}

TEST_F(UiTest, ATourSaysWhatKeepsItFromATap) {
    Build(R"(<Button size="400 200"><Panel/><Text text="Start"/></Button>
             <Panel name="shade" size="400 200"><Text text="Wait a moment"/></Panel>
             <Button at="bottom" size="400 200" interactable="false"><Panel/><Text text="Buy"/></Button>
             <Text at="left" size="100 100" text="Title"/>)");
    const std::pair<std::string, std::string> faults[] = {
        {"Start", "'Start' can't be tapped: 'shade' \"Wait a moment\" of Test lies over it"},
        {"Buy", "'Buy' can't be tapped: it is switched off"},
        {"Title", "'Title' can't be tapped: it is no button"},
        {"Stop", "there is no 'Stop'"},
    };
    for (const auto& [wanted, fault] : faults) {
        Tour tour("tap \"" + wanted + '"', "a.tour", {});
        const Task<> run = tour.Run();
        for (int second = 0; second < 40 && !run.IsDone(); ++second) world.Step(1);
        EXPECT_THAT([&] { run.Result(); },
                    testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("\n  " + fault + "\n")));
    }
}

TEST_F(UiTest, ATourWithoutStepsIsNone) { EXPECT_THROW(Tour("# later\n\n", "a.tour", {}), std::runtime_error); }

TEST_F(UiTest, ASecondTapTooSoonIsNone) {
    Build(R"(<Button name="next" size="200 200" clickPause="0.4"/>)");
    Listen("next");
    Tap({270, 480}), Tap({270, 480});
    EXPECT_EQ(Said(), Words{"next"});
    world.Step(0.4f);
    Tap({270, 480});
    EXPECT_EQ(Said(), Words{"next"});
}

TEST_F(UiTest, OneFingerOwnsThePress) {
    Build(R"(<Button name="a" at="left" size="200 200"/><Button name="b" at="right" size="200 200"/>)");
    Listen("a");
    Listen("b");
    Down(Center("a"), 0);
    Down(Center("b"), 1);
    Up(Center("b"), 1);
    EXPECT_EQ(Said(), Words{});
    Up(Center("a"), 0);
    EXPECT_EQ(Said(), Words{"a"});
    Down(Center("a"), 0);
    world.FindByName("a")->Destroy();
    world.Step(0.016f);
    Up({50, 480}, 0);
    Tap(Center("b"));
    EXPECT_EQ(Said(), Words{"b"});
}

TEST_F(UiTest, GroupsMasksAndOrderDecideWhatAFingerMeets) {
    Build(R"(<CanvasGroup name="group" alpha="0"><Button name="ghost" size="200 200"/></CanvasGroup>)");
    Listen("ghost");
    const Vec2 middle(270, 480);
    Tap(middle);
    EXPECT_EQ(Said(), Words{"ghost"});  // unseen things still take taps
    Get<CanvasGroup>("group").SetInteractable(false);
    Tap(middle);
    EXPECT_EQ(Said(), Words{});
    Get<CanvasGroup>("group").SetInteractable(true);
    Get<CanvasGroup>("group").SetBlocks(false);
    EXPECT_EQ(ui.FindClickTarget(middle), nullptr);

    Build(R"(<Object add="Mask" size="200 200"><Button name="cut" at="top" pos="0 100" size="200 200"/></Object>)");
    Listen("cut");
    Tap(middle + Vec2(0, 80));
    EXPECT_EQ(Said(), Words{});  // the half outside the mask
    Tap(middle + Vec2(0, 30));
    EXPECT_EQ(Said(), Words{"cut"});

    // Of equal orders the one that was shown later lies in front; then the order counts.
    Build(R"(<Button name="later" size="200 200"/>)");
    Listen("later");
    Tap(middle + Vec2(0, 30));
    EXPECT_EQ(Said(), Words{"later"});
    Object& first = world.FindByName("cut")->GetInParent<Canvas>()->GetObject();
    first.SetActive(false);
    first.SetActive(true);
    Tap(middle + Vec2(0, 30));
    EXPECT_EQ(Said(), Words{"cut"});
    world.FindByName("later")->GetInParent<Canvas>()->SetOrder(1);
    Tap(middle + Vec2(0, 30));
    EXPECT_EQ(Said(), Words{"later"});
}

TEST_F(UiTest, TheDesignFitsEveryWindow) {
    float room = 0;  // as who has subscribed first finds it
    ui.Resized.Subscribe([this, &room] { room = world.FindByName("safe")->transform.Size().x; });
    Object& canvas = Build(R"(<SafeAreaPadding name="safe" widest="1200"/>)");
    const struct {
        Vec2 window, canvas;
        float scale;
    } cases[] = {{{1080, 1920}, {1080, 1920}, 1}, {{720, 1280}, {1080, 1920}, 720 / 1080.f},
                 {{1200, 1600}, {1440, 1920}, 1600 / 1920.f}, {{900, 2000}, {1080, 2400}, 900 / 1080.f}};
    for (const auto& each : cases) {
        ui.SetWindow(each.window);
        EXPECT_FLOAT_EQ(canvas.transform.Size().x, each.canvas.x);
        EXPECT_FLOAT_EQ(canvas.transform.Size().y, each.canvas.y);
        EXPECT_FLOAT_EQ(canvas.Get<Canvas>()->Scale(), each.scale);
        EXPECT_FLOAT_EQ(room, std::min(1200.f, each.canvas.x));
        const Vec3 corner = canvas.transform.ToWorld(Vec3(canvas.transform.Rect().max, 0));
        EXPECT_NEAR(corner.x, each.window.x, 0.01);
        EXPECT_NEAR(corner.y, each.window.y, 0.01);
    }
    ui.SetWindow({1080, 1920}, Box{{0, 60}, {1080, 1840}});
    EXPECT_EQ(world.FindByName("safe")->transform.Size(), Vec2(1080, 1780));
}

TEST_F(UiTest, RowsAndColumnsShareTheirRoom) {
    Build(R"(<Column name="column" at="top" width="600" fits="true" height="0" padding="10 20" spacing="5">
               <Object name="fixed" size="100 40"/>
               <Row name="row" height="60" spacing="20">
                 <Object name="a"/><Object name="b" width="100"/><Object name="c" grow="2"/><Object name="hidden" active="false"/>
               </Row>
             </Column>)");
    const auto box = [&](std::string_view name) {
        const Object& object = *world.FindByName(name);
        const Vec2 corner = Vec2(object.transform.LocalPosition()) + object.transform.Rect().min - object.Parent()->transform.Rect().min;
        return Box{corner, corner + object.transform.Size()};
    };
    EXPECT_EQ(world.FindByName("column")->transform.Size(), Vec2(600, 10 + 40 + 5 + 60 + 10));
    EXPECT_EQ(box("fixed"), (Box{{20, 75}, {120, 115}}));
    EXPECT_EQ(box("row"), (Box{{20, 10}, {580, 70}}));
    EXPECT_EQ(box("a"), (Box{{0, 0}, {140, 60}}));
    EXPECT_EQ(box("b"), (Box{{160, 0}, {260, 60}}));
    EXPECT_EQ(box("c"), (Box{{280, 0}, {560, 60}}));

    world.FindByName("c")->SetActive(false);
    world.FindByName("fixed")->transform.SetSize(1, 80);
    world.Step(0.016f);
    EXPECT_EQ(world.FindByName("column")->transform.Size().y, 165);
    EXPECT_EQ(box("a"), (Box{{0, 0}, {440, 60}}));
}

TEST_F(UiTest, WhatGrewGivesItsRoomBackInANarrowerRow) {
    Build(R"(<Row name="row" at="top" size="600 60" spacing="20">
               <Object name="grown" width="50" grow="1"/><Object name="fixed" width="100"/>
             </Row>)");
    EXPECT_EQ(world.FindByName("grown")->transform.Size().x, 480);
    world.FindByName("row")->transform.SetSize(0, 400);
    world.Step(0.016f);
    EXPECT_EQ(world.FindByName("grown")->transform.Size().x, 280);
    EXPECT_EQ(world.FindByName("fixed")->transform.Size().x, 100);
}

TEST_F(UiTest, ARowKeepsWhatLeansOutOfItInside) {
    Build(R"(<Row name="row" at="top" size="600 400" padding="0 30 100 0" spacing="20" lean="0.2">
               <Object/><Object name="last"/>
             </Row>
             <Row name="right" at="bottom" size="600 400" padding="0 30 100 0" lean="0.2" align="right">
               <Object name="alone" size="100 300"/>
             </Row>)");
    for (const auto& [group, child] : {std::pair("row", "last"), {"right", "alone"}}) {
        const Transform &row = world.FindByName(group)->transform, &last = world.FindByName(child)->transform;
        const float foot = row.ToLocal(last.ToWorld({last.Rect().max, 0})).x;
        EXPECT_EQ(foot + 0.2f * 300, row.Rect().max.x - 30) << group;
    }
    EXPECT_EQ(world.FindByName("last")->transform.Size().x, (600 - 30 - 60 - 20) / 2);
}

TEST_F(UiTest, LinesBeginAtEitherEndAndShrinkOutsideTheirFocus) {
    using Spans = std::vector<Vec2>;  // of the children along the line
    const auto check = [&](const std::string& group, int axis, const Spans& expected) -> Object& {
        Object& view = *Build("<Object name='view' at='center' size='400 400'>" + group + "</Object>").Find("view");
        Spans spans;
        for (auto& child : view.Children()[0]->Children()) {
            const Transform& transform = child->transform;
            const auto at = [&](Vec2 corner) { return view.transform.ToLocal(transform.ToWorld({corner, 0}))[axis]; };
            spans.emplace_back(std::round(at(transform.Rect().min)), std::round(at(transform.Rect().max)));
        }
        EXPECT_EQ(spans, expected) << group;
        return *view.Children()[0];
    };
    const std::string children = "<Object size='100 100'/><Object size='60 60' pivot='0 1'/>";
    const auto row = [&](const std::string& about) { return "<AlignRow size='400 100' " + about + ">" + children + "</AlignRow>"; };
    const auto column = [&](const std::string& about) { return "<AlignColumn size='100 400' " + about + ">" + children + "</AlignColumn>"; };
    check(row("at='left' padding='0 20 0 10' spacing='5'"), 0, {{-190, -90}, {-85, -25}});
    check(row("at='left' padding='0 20 0 10' spacing='5' reversed='true'"), 0, {{80, 180}, {15, 75}});
    check(column("at='top' padding='10 0 20'"), 1, {{90, 190}, {30, 90}});
    check(column("at='top' padding='10 0 20' reversed='true'"), 1, {{-180, -80}, {-80, -20}});
    check(row("at='right' width='0' fits='true' reversed='true'"), 0, {{100, 200}, {40, 100}});
    Object& growing = check("<AlignRow at='right' size='0 100' fits='true'><Object size='100 100' scale='0.5'/><Object size='60 60'/></AlignRow>", 0, {{90, 140}, {140, 200}});
    growing.Children()[0]->transform.SetLocalScale(1);
    world.Step(0.016f);
    EXPECT_EQ(growing.transform.Size().x, 160);

    const std::string scaled = " focus='-50 50' scales='0.5 1'";
    check(row("at='left' pos='175 0'" + scaled), 0, {{-25, 75}, {75, 105}});
    Object& group = check(row("at='right' pos='-175 0' reversed='true'" + scaled), 0, {{-75, 25}, {-105, -75}});
    group.transform.SetAnchoredPosition({0, 0});
    world.Step(0.016f);
    EXPECT_EQ(group.Children()[0]->transform.LocalScale().x, 0.5f);  // it has left the focus

    const std::string own = " focus='-25 75' scales='0.5 1' ownFocus='true'";
    check(row("at='left' pos='175 0'" + own), 0, {{-25, 75}, {75, 105}});
    check(row("at='left'" + own), 0, {{-200, -100}, {-100, -70}});
}

TEST_F(UiTest, AGridCentresItsLastLine) {
    using Places = std::vector<Vec2>;  // of the cells' upper left corners, from the group's
    const struct {
        const char* about;
        int children;
        Places places;
    } cases[] = {
        {"constraint='FixedColumnCount' constraintCount='4'", 6, {{0, 0}, {110, 0}, {220, 0}, {330, 0}, {110, 60}, {220, 60}}},
        {"constraint='FixedColumnCount' constraintCount='4'", 2, {{110, 0}, {220, 0}}},
        {"constraint='FixedColumnCount' constraintCount='4' lastLineCenter='false'", 2, {{0, 0}, {110, 0}}},
        {"constraint='FixedColumnCount' constraintCount='2' startCorner='LowerRight'", 3, {{110, 60}, {0, 60}, {55, 0}}},
        {"constraint='FixedRowCount' constraintCount='2' startAxis='Vertical'", 3, {{0, 0}, {0, 60}, {110, 30}}},
        {"constraint='FixedColumnCount' constraintCount='0'", 2, {{0, 0}, {0, 60}}},
        {"align='top right' padding='0 200 0 0'", 3, {{20, 0}, {130, 0}, {75, 60}}},  // two of them fit
    };
    for (const auto& each : cases) {
        std::string cells;
        for (int i = 0; i < each.children; ++i) cells += "<Object/>";
        Object& canvas = Build("<GridLayoutGroupEx name='grid' size='430 500' cellSize='100 50' spacing='10' " +
                               std::string(each.about) + ">" + cells + "</GridLayoutGroupEx>");
        const Object& grid = *canvas.Find("grid");
        Places places;
        for (auto& child : grid.Children()) {
            const Vec2 corner = Vec2(child->transform.LocalPosition()) + child->transform.Rect().min;
            places.emplace_back(corner.x - grid.transform.Rect().min.x, grid.transform.Rect().max.y - corner.y - 50);
            EXPECT_EQ(child->transform.Size(), Vec2(100, 50));
        }
        EXPECT_EQ(places, each.places) << each.about << " " << each.children;
    }
    Object& fitted = Build("<GridLayoutGroupEx name='fitted' at='top' size='240 0' cellSize='100 50' spacing='10' "
                           "padding='5' fits='true'><Object/><Object/><Object/></GridLayoutGroupEx>");
    EXPECT_EQ(fitted.Find("fitted")->transform.Size(), Vec2(240, 5 + 50 + 10 + 50 + 5));
}

// Turned to and fro, each part comes back to the same place.
TEST_F(UiTest, PartsStandSideBySideInWideWindows) {
    BuildObject("<Canvas wide='1920 1200'><Split tall='0.4 0.6' wide='0.5 0.5' above='100' below='200'>"
                "<Object name='picture'/><Object name='words' fill='0 48'/></Split></Canvas>",
                scene);
    const Transform& picture = world.FindByName("picture")->transform;
    const Transform& words = world.FindByName("words")->transform;
    for (int turn = 0; turn < 2; ++turn) {
        ui.SetWindow({1080, 1920});
        EXPECT_EQ(picture.Size(), Vec2(1080, 768));
        EXPECT_EQ(words.Size(), Vec2(984, 1152));
        EXPECT_GT(picture.Position().y, words.Position().y);
        ui.SetWindow({960, 600});
        EXPECT_EQ(picture.Size(), Vec2(960, 1000));
        EXPECT_EQ(words.Size(), Vec2(864, 1100));
        EXPECT_LT(picture.Position().x, words.Position().x);
    }
}

TEST_F(UiTest, ScaledContentGrowsWithTallWindows) {
    Build(R"(<SafeAreaPadding>
               <ContentScaler name="tall" fill="100 0 300 0"/>
               <ContentScaler name="low" at="top" pos="0 -200" size="500 400"/></SafeAreaPadding>)");
    const auto heights = [&] {
        return Vec2(world.FindByName("tall")->transform.Size().y, world.FindByName("low")->transform.Size().y);
    };
    EXPECT_EQ(heights(), Vec2(1520, 400));
    ui.SetWindow({540, 1200});  // a canvas of 1080 x 2400
    EXPECT_EQ(heights(), Vec2(1900, 500));
    EXPECT_EQ(world.FindByName("tall")->transform.AnchoredPosition().y, 125);
    EXPECT_EQ(world.FindByName("low")->transform.AnchoredPosition().y, -250);
    world.FindByName("tall")->Get<ContentScaler>()->Setup();  // noted already
    ui.SetWindow({540, 960}, Box{{0, 0}, {540, 900}});        // a notch 120 units high
    EXPECT_EQ(heights(), Vec2(1400, 400));
}

TEST_F(UiTest, TogglesOfAGroupTakeTurns) {
    Build(R"(<TabBar width="900"><Tab name="a" isOn="true"/><Tab name="b"/></TabBar>)");
    for (const char* name : {"a", "b"})
        Get<Toggle>(name).value.SubscribeChanges(nullptr, [this, name](bool on) { said.push_back(std::string(name) + (on ? " on" : " off")); });
    Tap(Center("b"));
    EXPECT_EQ(Said(), (Words{"a off", "b on"}));
    Tap(Center("b"));
    EXPECT_EQ(Said(), Words{});
    Get<Toggle>("a").SetOn(true);
    EXPECT_EQ(Said(), (Words{"b off", "a on"}));
}

TEST_F(UiTest, AnOptionForAllFollowsTheOthers) {
    Build(R"(<FilterRow width="1000"><FilterOption name="r" option="R"/><FilterOption name="sr" option="SR"/></FilterRow>)");
    ToggleGroup& rarities = Get<ToggleGroup>("FilterRow");
    Toggle& all = Get<Toggle>("FilterOption");
    rarities.Changed.Subscribe([&] {
        std::string off = all.IsOn() ? "" : "not all:";
        for (const std::string& option : rarities.Off()) off += " " + option;
        said.push_back(off);
    });
    for (const char* option : {"r", "sr", "r", "sr"}) Get<Toggle>(option).Click();
    EXPECT_EQ(Said(), (Words{"not all: R", "not all: R SR", "not all: SR", ""}));
    all.Click();
    all.Click();
    EXPECT_EQ(Said(), (Words{"not all: R SR", ""}));
    rarities.SetOff({"SR"});
    EXPECT_FALSE(all.IsOn());
    EXPECT_TRUE(Get<Toggle>("r").IsOn());
    EXPECT_EQ(Said(), Words{});  // only the player's changes
}

TEST_F(UiTest, AScaledButtonKeepsItsScaleUnderAFinger) {
    Build(R"(<Button name="small" size="800 800" scale="0.5" pressedScale="0.9" fadeSeconds="0"/>)");
    const Transform& small = world.FindByName("small")->transform;
    Down(Center("small"));
    EXPECT_FLOAT_EQ(small.LocalScale().x, 0.45f);
    Up(Center("small"));
    EXPECT_FLOAT_EQ(small.LocalScale().x, 0.5f);
}

// Hears what happens to the buttons in it.
struct Shelf : Component {
    std::vector<std::string> heard;
    FIELDS(Shelf, ())
    METHODS(Shelf, Component, Tap, Hold)
    void Tap() { heard.push_back("tap"); }
    void Hold() { heard.push_back("hold"); }
};

TEST_F(UiTest, AButtonNoticesAFingerThatStays) {
    Build(R"(<Object name="shelf" add="Shelf">
        <HoldButton name="card" at="top" size="400 400" click="Tap" hold="Hold" sound="sheet/cue"/>
        <HoldButton name="reward" at="bottom" size="400 400" hold="Hold" sound="sheet/cue"/>
    </Object>)");
    Shelf& shelf = Get<Shelf>("shelf");
    int sounds = 0;
    ui.playSound = [&sounds](const std::string&) { ++sounds; };
    const auto wait = [this](double seconds) {
        for (const double end = world.time.now + seconds; world.time.now < end;) world.Step(0.016f);
    };
    const auto expect = [&](const Words& words) {
        EXPECT_EQ(std::exchange(shelf.heard, {}), words);
        EXPECT_EQ(std::exchange(sounds, 0), int(words.size()));
    };
    const Vec2 on = Center("card"), beside = on + Vec2(200, 0), reward = Center("reward");
    Down(on), wait(0.4), Up(on), wait(0.4), expect({"tap"});
    Down(on), wait(1.5), Up(on), expect({"hold", "tap"});
    Down(on), wait(0.2), Move(beside), wait(0.6), Up(beside), expect({});
    Down(reward), Up(reward), expect({});
    Down(reward), wait(1), Up(reward), expect({"hold"});
    Object& card = *world.FindByName("card");
    Down(on), card.SetActive(false), card.SetActive(true), wait(1), Up(on);
    EXPECT_THAT(shelf.heard, testing::Not(testing::Contains("hold")));
}

TEST_F(UiTest, SlidersFollowTheFingerInSteps) {
    Build(R"(<Slider name="slider" width="800" min="-2" max="2" step="1" value="7"/>)");
    Slider& slider = Get<Slider>("slider");
    std::vector<float> values;
    slider.value.Subscribe(nullptr, [&](float value) { values.push_back(value); });
    EXPECT_EQ(values, std::vector<float>{2});
    Down({270, 480}), Move({300, 480}), Move({20, 480}), Up({20, 480});
    slider.SetValue(-1.9f);
    slider.SetValue(0.6f);
    EXPECT_EQ(values, (std::vector<float>{2, 0, -2, 1}));
}

TEST_F(UiTest, ASlidersKnobStaysUnderTheFinger) {
    Build(R"(<Slider name="slider" width="800" max="100"/>)");
    Down({300, 480}), Move({362, 480});  // three quarters of the way that the knob has
    EXPECT_NEAR(Get<Slider>("slider").Value(), 75, 1);
}

TEST_F(UiTest, ADragBelongsToTheScrollViewAndIsNoClick) {
    Build(R"(<ScrollView name="view" size="1000 1000" spacing="0">
               <Button name="first" height="800"/><Slider name="slider" height="100"/><Object height="1100"/></ScrollView>)");
    Listen("first");
    ScrollView& view = Get<ScrollView>("view");
    const Vec2 start(270, 500);
    Down(start), Move(start + Vec2(0, 50)), Move(start + Vec2(0, 100));
    EXPECT_EQ(view.Position(), Vec2(0, 200));
    Up(start + Vec2(0, 100));
    EXPECT_EQ(Said(), Words{});
    world.StepUntil([&] { return !view.IsScrolling(); });
    EXPECT_GT(view.Position().y, 250);  // it runs on

    const auto runOn = [&](int reports) {  // of a slower swipe in each frame
        view.SetNormalizedPosition({0, 0});
        Down(start);
        for (int i = 1; i <= 8 * reports; ++i) {
            ui.Simulate({.kind = InputEvent::FingerMove,
                         .time = now += 0.016 / reports,
                         .position = start + Vec2(0, float(i) * 12 / float(reports))});
            if (i % reports == 0) world.Step(0.016f);
        }
        Up(start + Vec2(0, 96));
        const float atRelease = view.Position().y;
        world.StepUntil([&] { return !view.IsScrolling(); });
        return view.Position().y - atRelease;
    };
    const float usual = runOn(1);
    EXPECT_GT(usual, 50);
    EXPECT_NEAR(runOn(16), usual, usual / 10) << "a quick mouse throws as far";

    view.SetNormalizedPosition({0, 1});
    EXPECT_EQ(view.Position(), Vec2(0, 1000));
    Down(start), Move(start + Vec2(0, 200));
    EXPECT_GT(view.Position().y, 1000);  // pulled past its end
    Up(start + Vec2(0, 200));
    ASSERT_TRUE(world.StepUntil([&] { return !view.IsScrolling(); }));
    EXPECT_EQ(view.Position(), Vec2(0, 1000));

    // A sideways drag on the slider is the slider's.
    view.SetPosition({0, 400});
    world.Step(0.016f);
    Down(Center("slider")), Move(Center("slider") + Vec2(40, 4)), Up(Center("slider") + Vec2(40, 4));
    EXPECT_GT(Get<Slider>("slider").Value(), 0.5f);
    EXPECT_EQ(view.Position(), Vec2(0, 400));
}

// ---- Lists

struct RowCell : ListCell {
    int shown = -1;
    int fills = 0;
    FIELDS(RowCell, (ListCell), shown)
};

struct Rows : Component, ListSource {
    Ref<RowCell> _cellViewTemplate;
    FIELDS(Rows, (), _cellViewTemplate)
    int count = 0;
    std::function<float(int)> size = [](int) { return 100.f; };
    float width = 0;
    int GetNumberOfCells(ListView&) override { return count; }
    float GetCellViewSize(ListView&, int row) override { return size(row); }
    float GetCellViewWidth(ListView&) override { return width; }
    ListCell* GetCellView(ListView& list, int row, int) override {
        auto& cell = static_cast<RowCell&>(list.TakeCell(*_cellViewTemplate));
        EXPECT_FALSE(cell.GetObject().IsActive());
        cell.shown = row;
        ++cell.fills;
        return &cell;
    }
};

struct ListTest : UiTest {
    ListView* list = nullptr;
    Rows* rows = nullptr;

    void Open(const std::string& attributes, int count) {
        Build("<List name='list' size='1000 1000' spacing='0' side='0' add='Rows' " + attributes +
              "><RowCell height='100' template='true' field='_cellViewTemplate'/></List>");
        list = &Get<ListView>("list");
        rows = &Get<Rows>("list");
        rows->count = count;
        list->SetSource(rows);
        list->Reload();
    }
    std::vector<int> Shown() const {
        std::vector<int> shown;
        for (auto& child : list->Container().Children()) shown.push_back(child->Get<RowCell>()->shown);
        return shown;
    }
    float Top(int row) const {  // of a row in view, from the top of the list
        for (ListCell* cell : list->Cells())
            if (cell->DataIndex() == row) {
                const Transform& transform = cell->GetObject().transform;
                return 500 - transform.LocalPosition().y - transform.Rect().max.y;
            }
        return NAN;
    }
};

TEST_F(ListTest, OnlyRowsInViewExistAndAreUsedAgain) {
    Open("", 100'000);
    EXPECT_EQ(Shown(), (std::vector<int>{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
    for (int position = 0; position <= 3000; position += 70) list->SetScrollPosition(float(position));
    EXPECT_EQ(Shown().front(), 29);
    EXPECT_EQ(Shown().size(), 11u);
    EXPECT_EQ(Top(30), 60);
    list->SetScrollPosition(120);
    EXPECT_EQ(Shown(), (std::vector<int>{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}));
    EXPECT_LE(list->GetObject().GetInChildren<RowCell>(true).size(), 13u);  // with the template

    list->SetScrollPosition(1e9f);
    EXPECT_EQ(Shown().back(), 99'999);
    EXPECT_EQ(Top(99'999), 900);
    rows->count = 50;
    list->Reload(list->NormalizedScrollPosition());
    EXPECT_EQ(Shown().back(), 49);
    rows->count = 0;
    list->Reload();
    EXPECT_EQ(Shown(), std::vector<int>{});
}

TEST_F(ListTest, RowsOfTheirOwnSizesAndJumps) {
    rows = nullptr;
    Open("", 0);
    rows->count = 40;
    rows->size = [](int row) { return row % 2 ? 50.f : 150.f; };
    list->Reload();
    bool completed = false;
    list->JumpToDataIndex(11, {.completed = [&] { completed = true; }});
    EXPECT_TRUE(completed);
    EXPECT_EQ(list->ScrollPosition(), 1150);
    EXPECT_EQ(Top(11), 0);
    list->JumpToDataIndex(20, {.viewOffset = 0.5f, .cellOffset = 0.5f});
    EXPECT_EQ(Top(20), 425);
    completed = false;
    list->JumpToDataIndex(0, {.seconds = 0.2f, .completed = [&] { completed = true; }});
    EXPECT_FALSE(completed);
    ASSERT_TRUE(world.StepUntil([&] { return completed; }, 20));
    EXPECT_EQ(list->ScrollPosition(), 0);
}

TEST_F(ListTest, OtherRowsLeaveTheFingerItsDrag) {
    Open("", 40);
    const Vec2 start(270, 480);
    Down(start), Move(start - Vec2(0, 100));
    list->Reload();
    Move(start - Vec2(0, 200));
    EXPECT_LT(list->ScrollPosition(), 0);  // pulled past its start
    Up(start - Vec2(0, 200));
    world.StepUntil([&] { return !list->IsScrolling(); });
    EXPECT_EQ(list->ScrollPosition(), 0);

    Down(start), Move(start - Vec2(0, 100));
    ui.Simulate({.kind = InputEvent::Wheel, .position = start, .wheel = {0, 1}});
    world.Step(0.016f);
    world.StepUntil([&] { return !list->IsScrolling(); });
    Move(start - Vec2(0, 200)), Up(start - Vec2(0, 200));
    world.StepUntil([&] { return !list->IsScrolling(); });
    EXPECT_EQ(list->ScrollPosition(), 0) << "the wheel was turned meanwhile";
}

TEST_F(ListTest, AnotherNumberOfColumnsShowsTheSamePart) {
    Open("", 60);
    rows->width = 200;
    for (const float share : {0.f, 0.5f, 1.f}) {
        list->Reload(share);
        for (const Vec2 size : {Vec2(2000, 500), Vec2(1000, 1000)}) {
            list->GetObject().transform.SetSize(size);
            world.Step(0.01f);
            EXPECT_EQ(list->NormalizedScrollPosition(), share) << size.x;
        }
    }
}

TEST_F(ListTest, APagerLoopsAndSnaps) {
    Open("horizontal='true' vertical='false' loops='true' snaps='true'", 3);
    rows->size = [](int) { return 1000.f; };
    list->Reload();
    std::vector<int> snapped;
    float velocity = 0;
    list->ScrollingChanged.Subscribe([&](bool) { velocity = list->Velocity().x ? list->Velocity().x : velocity; });
    list->CellSnapped.Subscribe([&](ListView&, int, int data, ListCell* cell) {
        EXPECT_EQ(cell->DataIndex(), data);
        snapped.push_back(data);
    });
    const Vec2 start(270, 480);
    const auto swipe = [&](float way) {
        Down(start), Move(start + Vec2(way * 0.4f, 0)), Move(start + Vec2(way, 0)), Up(start + Vec2(way, 0));
        world.StepUntil([&] { return !list->IsScrolling(); });
    };
    swipe(150);  // to the previous page, which is the last one
    EXPECT_GT(velocity, 0);
    swipe(-150);
    EXPECT_LT(velocity, 0);
    swipe(-150);
    ui.Simulate({.kind = InputEvent::Wheel, .position = start, .wheel = {0, -1}});
    world.Step(0.016f);
    world.StepUntil([&] { return !list->IsScrolling(); });
    EXPECT_EQ(snapped, (std::vector<int>{2, 0, 1, 2}));

    rows->size = [](int) { return 100.f; };
    rows->count = 90;
    list->Reload();
    swipe(-250);
    EXPECT_GT(snapped.back(), 10) << "small rows fly as far as they are thrown";
}

TEST_F(ListTest, TheWheelTurnsAnEndlessListOnAndOn) {
    Open("loops='true'", 30);
    list->SetScrollPosition(9000);
    for (int notch = 0; notch < 2; ++notch) {
        ui.Simulate({.kind = InputEvent::Wheel, .position = {270, 480}, .wheel = {0, -1}});
        world.Step(0.016f);
    }
    world.StepUntil([&] { return !list->IsScrolling(); });
    EXPECT_EQ(list->ScrollPosition(), 9280);
}

// ---- Writing and choosing

TEST_F(UiTest, WritingIsCheckedAndLimited) {
    Build(R"(<InputField name="field" width="900" limit="5"/>)");
    InputField& field = Get<InputField>("field");
    field.check = [](const std::string&, int index, char32_t c) { return index == 0 && c == ' ' ? U'\0' : c; };
    field.Changed.Subscribe([this](const std::string& text) { said.push_back(text); });
    field.Ended.Subscribe([this](const std::string& text) { said.push_back(text + "."); });
    Type("x");  // nobody listens yet
    Tap({270, 480});
    Type(" あb");
    Press(Key::Left), Press(Key::Backspace);
    Type("1\n234567");
    Press(Key::Enter);
    Type("y");
    EXPECT_EQ(Said(), (Words{"あb", "b", "1234b", "1234b."}));
    Tap({270, 480});
    Press(Key::End), Press(Key::Backspace);
    Press(Key::Escape);
    EXPECT_EQ(Said(), (Words{"1234", "1234b", "1234b."})) << "as it was";
}

TEST_F(UiTest, TypingReplacesANumberUnlessItIsTappedAgain) {
    Build(R"(<InputField name="field" width="900" InputField.limit="3" InputField.replaces="true"/>)");
    InputField& field = Get<InputField>("field");
    field.check = [](const std::string&, int, char32_t c) { return c >= '0' && c <= '9' ? c : 0; };
    field.SetText("100");
    Tap(Center("field"));
    Type("x");
    EXPECT_EQ(field.GetText(), "100");
    Type("2");
    Type("5");
    EXPECT_EQ(field.GetText(), "25");
    Press(Key::Enter);
    Tap(Center("field"));
    Tap(Center("field"));
    Press(Key::End);
    Type("7");
    EXPECT_EQ(field.GetText(), "257");
}

// What is done with the text may take the screen for itself: the tap comes first.
TEST_F(UiTest, ATapElsewhereCountsAndEndsTheWriting) {
    Build(R"(<InputField name="field" width="900"/><Button name="next" at="bottom" size="900 100"/>)");
    Get<InputField>("field").Ended.Subscribe([this](const std::string& text) { said.push_back(text + "."); });
    Listen("next");
    Tap(Center("field"));
    Type("a");
    Tap(Center("field"));
    Type("b");
    Tap(Center("next"));
    Type("c");
    EXPECT_EQ(Said(), (Words{"next", "ab."}));
}

TEST_F(UiTest, WhatIsBeingComposedCountsAlready) {
    Build(R"(<InputField name="field" width="900" limit="6"/><Button name="next" at="bottom" size="900 100"/>)");
    InputField& field = Get<InputField>("field");
    Get<Button>("next").Clicked.Subscribe([&] { said.push_back(field.GetText()); });
    Tap(Center("field"));
    Type("<b>"), Press(Key::Left);
    Compose("さk"), Compose("さく"), Press(Key::Backspace);
    EXPECT_EQ(Get<Text>("label").Layout().Characters().size(), 5u);
    Compose(""), Type("桜");
    EXPECT_EQ(field.GetText(), "<b桜>");
    Compose("ちゃん");
    Tap(Center("next"));
    EXPECT_EQ(Said(), (Words{"<b桜ちゃ>"}));
    EXPECT_EQ(field.GetText(), "<b桜ちゃ>");
}

TEST_F(UiTest, TwoTapsOnThePencilLeaveItsFieldOpen) {
    Build(R"(<InputField name="field" width="900"/><Button name="pencil" at="bottom" size="900 100"/>)");
    InputField& field = Get<InputField>("field");
    Get<Button>("pencil").Clicked.Subscribe(&field, [&] { field.Select(); });
    for (int taps = 0; taps < 2; ++taps) Tap(Center("pencil"));
    EXPECT_TRUE(field.IsSelected());
}

TEST_F(UiTest, ADropdownOffersItsOptions) {
    Build(R"(<Dropdown name="choice" width="600" options="One, Two, Three"/>)");
    Dropdown& choice = Get<Dropdown>("choice");
    Tap(Center("choice"));
    ASSERT_TRUE(choice.IsOpen());
    const auto left = [&](const char* name) {
        const Transform& place = world.FindByName(name)->transform;
        return place.ToWorld(Vec3(place.Rect().min, 0)).x;
    };
    for (int i = 0; i < 20; ++i) world.Step(0.016f);  // the button takes its full size again
    EXPECT_NEAR(left("choices"), left("choice"), 0.01);
    const auto findOptions = [&] {
        std::vector<Button*> options = world.FindByName("choices")->GetInChildren<Button>();
        std::erase_if(options, [](const Button* option) { return option->GetObject().IsTemplate(); });
        return options;
    };
    const std::vector<Button*> options = findOptions();
    ASSERT_EQ(options.size(), 3u);
    world.Step(0.016f);
    Tap(Vec2(options[2]->GetObject().transform.ToWorld(Vec3(options[2]->GetObject().transform.Rect().Center(), 0))));
    EXPECT_FALSE(choice.IsOpen());
    EXPECT_EQ(choice.value.Get(), 2);
    Tap(Center("choice"));
    Tap({10, 10});  // beside the list
    EXPECT_FALSE(choice.IsOpen());
    Tap(Center("choice"));
    ASSERT_TRUE(choice.IsOpen());
    Press(Key::Escape);
    EXPECT_FALSE(choice.IsOpen());
    EXPECT_EQ(choice.value.Get(), 2);

    choice.SetOptions(std::vector<std::string>(50, "More than the window has room for"));
    choice.SetValue(30);
    choice.Open();
    world.Step(0.016f);
    const Box window{{0, 0}, ui.WindowSize()};
    const Box list = world.FindByName("choices")->Get<CanvasItem>()->WindowArea();
    EXPECT_TRUE(window.Contains(list.min) && window.Contains(list.max));
    EXPECT_TRUE(list.Contains(findOptions().at(30)->WindowArea().Center()));
    Down(list.Center()), Move(list.Center() + Vec2(0, 100)), Up(list.Center() + Vec2(0, 100));
    EXPECT_TRUE(choice.IsOpen());
    Press(Key::Escape);
    EXPECT_FALSE(choice.IsOpen());
    choice.Open();
    choice.GetObject().SetActive(false);  // another page is shown
    EXPECT_FALSE(choice.IsOpen());
}
