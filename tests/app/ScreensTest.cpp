#include "engine/device/DeviceCalls.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/app/MenuTitle.h"
#include "game/app/ScreenContext.h"
#include "game/menu/parts/ChosenCard.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

Log calls;
std::string failing;  // the hook that throws

// Writes down every hook. Its animations are seen by the alpha that they begin with.
class NotingView : public ScreenView<>, public Fadeable {
    FIELDS(NotingView, (SceneView))

    void Note(const std::string& hook) {
        calls.push_back(GetScene().Name() + " " + hook);
        if (calls.back() == failing) throw std::runtime_error("on purpose");
    }
    Task<> PlatformOnFocus(bool isLoad) override {
        co_await NextFrame();
        Note(isLoad ? GetObject().IsActive() ? "enters, seen" : "enters" : "focus");
    }
    void PlatformOnUnfocus() override { Note("unfocus"); }
    void PlatformOnEnable() override { Note("enable"); }
    void PlatformOnAnimInCompleted() override { Note(_model->IsInputBlocked() ? "in, blocked" : "in"); }
    void PlatformOnAnimOutCompleted() override { Note("out"); }

    float Alpha() const override { return 1; }
    void SetAlpha(float alpha) override {
        if (alpha == 0.25f && (calls.empty() || !calls.back().ends_with("In1"))) Note("In1");
        if (alpha == 0.75f && (calls.empty() || !calls.back().ends_with("Out1"))) Note("Out1");
    }
};

class ScreensTest : public AppTest {
  protected:
    ScreensTest() {
        calls.clear();
        failing.clear();
        for (const char* name : {"Bar", "A", "B", "P", "Q"})
            _scenes[name] = std::string("<Canvas name='") + name + R"(' add="NotingView TweenController">
                <tween id="In1" kind="Fade" from="0.25" to="1"/>
                <tween id="Out1" kind="Fade" from="0.75" to="0"/></Canvas>)";
    }
    Log Calls() { return std::exchange(calls, {}); }
    void Go(const char* scene, bool history = true) { Await(screens().NavigateAsync(SceneId(scene), history)); }
    std::string Shown() {
        std::string shown;
        for (const char* name : {"A", "B", "P", "Q"})
            if (IsSeen(name)) shown += name;
        return shown;
    }
};

}  // namespace

TEST_F(ScreensTest, AChangeOfScreensCallsItsHooksInOrder) {
    Start();
    EXPECT_THAT(Calls(),
                ElementsAre("Bar enters", "A enters", "Bar enable", "Bar In1", "A enable", "A In1", "Bar in", "A in"));
    const double start = _world.time.now;
    Task<> change = screens().NavigateAsync("B");
    Go("P");  // dropped, not queued
    Await(change);
    EXPECT_NEAR(_world.time.now - start, 0.5, 0.1);
    EXPECT_THAT(Calls(), ElementsAre("Bar enters, seen", "B enters", "A unfocus", "B enable", "B In1", "A Out1",
                                     "A out", "B in"));

    // A popup takes the focus; what it covers stays.
    Go("P");
    EXPECT_THAT(Calls(), ElementsAre("P enters", "Bar unfocus", "B unfocus", "P enable", "P In1", "P in"));
    EXPECT_TRUE(screens().IsLayerRaised());
    EXPECT_EQ(Shown(), "BP");
    Await(screens().CloseLayerAsync());
    EXPECT_THAT(Calls(), ElementsAre("Bar focus", "B focus", "P Out1", "P unfocus", "P out"));

    // Without animation everything changes at once, and what is shown already is only focused.
    Await(screens().NavigateAsync("A", true, false));
    Await(screens().NavigateAsync("A", true, true, true));
    Await(screens().NavigateAsync("A"));
    EXPECT_THAT(Calls(), ElementsAre("Bar enters, seen", "A enters", "B unfocus", "A enable", "A In1", "B out", "A in",
                                     "Bar focus", "A focus"));
}

TEST_F(ScreensTest, EveryLayerHasItsOwnHistory) {
    Start();
    Go("B");
    Go("A");
    Go("P");
    Go("Q");
    EXPECT_EQ(Shown(), "AQ");
    EXPECT_EQ(screens().GetLayerSceneId(0).Name() + screens().GetPreviousSceneId().Name(), "AP");
    const auto back = [&] {
        Await(screens().BackAsync());
        return Shown();
    };
    EXPECT_EQ(back(), "AP");
    EXPECT_EQ(back(), "A");
    EXPECT_EQ(back(), "B");
    EXPECT_EQ(back(), "A");
    EXPECT_EQ(back(), "A");  // behind it there is nothing
    EXPECT_TRUE(screens().CanInput());

    Go("B");
    EXPECT_FALSE(screens().ReturnOrNavigate("P", {"Q"}));
    Seconds(1);
    Go("Q");
    Await(screens().CloseAllLayersAsync());
    EXPECT_EQ(Shown(), "B");
    EXPECT_EQ(back(), "B");  // the histories are forgotten
}

TEST_F(ScreensTest, TheTitleBarBelongsToTheFrontmostScreenWithATitle) {
    Get<SceneGroupAsset>().SetGroups(
        {{"A", 0, {"A"}}, {"B", 0, {"B"}}, {"P", 1, {"P"}}, {"Q", 2, {"Q"}}, {"R", 3, {"R"}}});
    _scenes["A"] = "<Screen view='SceneView' title='Songs' kind='Live'/>";
    _scenes["R"] = "<Screen view='SceneView' title='Card'><Picture name='card' sprite='pictures/fx/spark'/></Screen>";
    Start();
    const auto bar = [this] {
        Seconds(0.6);
        const Canvas& canvas = *context().MenuTitle->GetInParent<Canvas>();
        std::string words = canvas.IsEnabled() ? std::to_string(canvas.Order()) : "hidden";
        for (const Text* text : canvas.GetObject().GetInChildren<Text>())
            if (CanvasGroup::AlphaOf(text->GetObject()) > 0) words += " " + text->GetText();
        return words;
    };
    EXPECT_EQ(bar(), "55 Songs");
    for (const char* popup : {"P", "Q"}) {
        Go(popup);
        EXPECT_EQ(bar(), "55 Songs") << popup;
    }
    const Task<> change = screens().NavigateAsync("R");
    const Canvas& canvas = *context().MenuTitle->GetInParent<Canvas>();
    ASSERT_TRUE(StepUntil([&] { return canvas.Order() == 355; }));
    EXPECT_TRUE(IsSeen("card"));  // it doesn't lie over the screen before, while pictures load
    Await(change);
    EXPECT_EQ(bar(), "355 Card");
    Await(screens().CloseLayerAsync());
    EXPECT_EQ(bar(), "55 Songs");
    Await(screens().CloseAllLayersAsync());
    Go("B");
    EXPECT_EQ(bar(), "hidden");
}

TEST_F(ScreensTest, AWindowIsHeardWheneverItGetsTheFocus) {
    std::vector<std::string> heard;
    _ui.playSound = [&heard](const std::string& cue) { heard.push_back(cue); };
    _scenes["P"] = "<Popup add='NotingView'/>";
    Start();
    EXPECT_THAT(heard, ElementsAre());
    Go("P");
    Await(screens().FocusSceneAsync("P", false));
    EXPECT_THAT(heard, ElementsAre("se_system/se_dialog", "se_system/se_dialog"));
}

TEST_F(ScreensTest, AGuideOpensOnceThePlayerIsBackAtItsScreen) {
    struct GuidedView : ScreenView<> {
        using SceneView::OpenByItself;
    };
    Start();
    auto& view = _world.FindByName("A")->Add<GuidedView>();
    Go("P");
    view.OpenByItself("Q");
    Seconds(1);
    EXPECT_EQ(Shown(), "AP");
    Await(screens().CloseLayerAsync());
    Seconds(1);
    EXPECT_EQ(Shown(), "AQ");
}

TEST_F(ScreensTest, AScreenThatFailsLeavesThePlayerWhereHeWas) {
    Start();
    Go("B");
    const auto fails = [&](Task<> change) {
        EXPECT_ANY_THROW(Await(change));
        EXPECT_TRUE(screens().CanInput());
        failing.clear();
    };
    failing = "P enters";
    fails(screens().NavigateAsync("P"));
    EXPECT_EQ(Shown(), "B");
    EXPECT_TRUE(screens().IsCurrentScene("B"));
    EXPECT_EQ(screens().GetTopLayer(), 0);
    EXPECT_EQ(Calls().back(), "B focus");  // which brings its title back

    failing = "A enters";
    fails(screens().BackAsync());
    EXPECT_EQ(Shown(), "B");
    Await(screens().BackAsync());  // the way back isn't lost
    EXPECT_EQ(Shown(), "A");

    // A popup closes even if the screen below has trouble, and no later hook stops a change half way.
    Go("P");
    failing = "A focus";
    fails(screens().CloseLayerAsync());
    EXPECT_EQ(Shown(), "A");
    failing = "B enable";
    Go("B");
    EXPECT_EQ(Shown(), "B");
}

TEST_F(ScreensTest, TheWayToAnAreaIsReportedOnce) {
    _scenes["M03_01"] = "<SceneView/>";
    Get<SceneGroupAsset>().SetGroups({{"A", 0, {"A"}}, {"P", 1, {"P"}}, {"M03_01", 0, {"M03_01"}}});
    Start();
    DeviceCalls::Clear();
    Go("M03_01");
    Go("M03_01");
    Go("A");
    Go("P");
    Await(screens().ReplaceAllAsync("M03_01", [] {}));  // as the menu of everything does
    EXPECT_THAT(DeviceCalls::Of("analytics"),
                ElementsAre("af_changescene from=A to=M03_01", "af_changescene from=A to=M03_01"));
}

TEST_F(ScreensTest, ASoftRebootStartsTheGameAnew) {
    _scenes["M00_02"] = "<Canvas add='M00_02View'/>";
    _scenes["M01_01"] = "<Canvas name='title'/>";
    DeviceCalls::Clear();
    Start();
    Go("B");
    Shared<ChosenCard>().id = "card";
    Task<int> asked = Get<DialogSystem>().Show(1, {.message = "?", .button1 = "OK"}, false, true);
    Calls();
    Task<> reboot = screens().NavigateAsync("M00_02");
    ASSERT_TRUE(StepUntil([&] { return screens().IsCurrentScene("M01_01") && screens().CanInput(); }));
    EXPECT_TRUE(IsSeen("title"));
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(_world.FindScene("M00_02"));
    EXPECT_EQ(Shared<ChosenCard>().id, "");
    EXPECT_TRUE(screens().GetPreviousSceneId().IsNone());
    EXPECT_TRUE(asked.HasFailed());
    EXPECT_TRUE(DeviceCalls::Of("adverts start").empty());  // they have, with the program
    Go("B");
    EXPECT_EQ(Shown(), "B");
}
