#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Spinner.h"
#include "game/app/MenuTitle.h"
#include "game/app/ScreenContext.h"
#include "game/app/ScreenFade.h"
#include "game/app/ScrollText.h"
#include "game/app/WebView.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

class WidgetsTest : public AppTest {
  protected:
    WidgetsTest() {
        _scenes["Bar"] = "<Object/>";
        _scenes["A"] = "<Canvas name='a' add='SceneView'/>";
        _scenes["B"] = "<Canvas name='b' add='SceneView' SceneView.fadeAnim='true'/>";
        Start();
    }
    Object& Build(const std::string& xml) {
        Object& canvas = BuildObject("<Canvas>" + xml + "</Canvas>", *_world.FindScene("A"));
        _world.Step(1 / 60.f);
        return canvas;
    }
};

}  // namespace

TEST_F(WidgetsTest, InputStaysBlockedAsLongAsAnybodyNeedsIt) {
    InputBlocker& blocker = *context().InputBlocker;
    const auto isWorking = [this] { return _world.FindFirst<Spinner>() != nullptr; };
    blocker.SetActive(true, InputBlockMode::Loading);
    EXPECT_TRUE(isWorking());
    blocker.SetActive(true, InputBlockMode::Normal);
    blocker.SetActive(true, InputBlockMode::OS);
    blocker.SetActive(false, InputBlockMode::OS);
    Seconds(0.2);
    EXPECT_TRUE(isWorking());  // as long as anybody loads
    for (int held : {2, 1}) {
        EXPECT_TRUE(blocker.IsActive()) << held;
        blocker.SetActive(false, InputBlockMode::Normal);
    }
    EXPECT_FALSE(blocker.IsActive());
    blocker.SetActive(false, InputBlockMode::Normal);  // one too many
    Seconds(0.05);
    EXPECT_TRUE(isWorking());  // no flicker between two requests
    blocker.SetActive(true, InputBlockMode::Loading);
    Seconds(0.2);
    EXPECT_TRUE(isWorking());
    blocker.SetActive(false, InputBlockMode::Normal);
    Seconds(0.2);
    EXPECT_FALSE(isWorking());

    ScopeGuard quiet = Get<ScreenServices>().BlockInput(InputBlockMode::Normal);
    const ScopeGuard request = Get<ScreenServices>().BlockInput();
    quiet.End();
    Seconds(0.2);
    EXPECT_TRUE(isWorking());
}

TEST_F(WidgetsTest, AFadeGoesOnFromWhatIsThere) {
    ScreenFade& fade = *context().ScreenFade;
    Log ends;
    const auto note = [&ends](const char* name) { return [&ends, name] { ends.push_back(name); }; };
    fade.FadeIn(0.2f, note("nothing to uncover"));
    fade.FadeOut(0.4f, {1, 0, 0, 1}, note("overtaken"));
    Seconds(0.2);
    fade.FadeIn(0.4f, note("uncovered"));
    Seconds(0.3);
    EXPECT_TRUE(fade.IsFading());
    fade.FadeSkip();
    EXPECT_FALSE(fade.IsFading());
    fade.FadeOut(0, note("at once"));
    EXPECT_THAT(ends, testing::ElementsAre("nothing to uncover", "uncovered", "at once"));
    fade.FadeIn(0);
    fade.FadeOut(0.4f);
    EXPECT_EQ(fade.GetObject().GetInChildren<Graphic>().front()->Alpha(), 0);

    Task<> uncover = screens().FadeInAsync(0.2f);
    EXPECT_TRUE(screens().IsInputBlocked());
    Seconds(0.3);
    EXPECT_TRUE(uncover.IsDone() && screens().CanInput());
}

TEST_F(WidgetsTest, TheTitleBarChangesOneLineAtATime) {
    MenuTitle& title = *context().MenuTitle;
    const Canvas& canvas = *title.GetInParent<Canvas>();
    const auto shown = [&] {
        std::string words;
        for (const Text* text : canvas.GetObject().GetInChildren<Text>())
            if (canvas.IsEnabled() && CanvasGroup::AlphaOf(text->GetObject()) > 0.1f) words += text->GetText() + " ";
        return words + std::to_string(canvas.Order());
    };
    title.Show("Story", "Chapters", TitleSpriteKind::Story, 45, true);
    Seconds(0.5);
    EXPECT_EQ(shown(), "Story Chapters 100");
    title.Show("Cards", "Chapters", TitleSpriteKind::Member, 20, true);
    EXPECT_EQ(canvas.Order(), 100);  // until the old title has faded
    Seconds(0.5);
    EXPECT_EQ(shown(), "Cards Chapters 75");
    title.Show("Cards", "Chapters", TitleSpriteKind::Member, 0, false);
    EXPECT_EQ(canvas.Order(), 55);

    title.Hide();
    title.Show("Songs", "", TitleSpriteKind::Live, 0, true);
    Seconds(0.6);
    EXPECT_EQ(shown(), "Songs 55");
    title.Hide();
    Seconds(0.6);
    EXPECT_EQ(shown(), "55");
}

TEST_F(WidgetsTest, OnlyLongTextsRunThroughTheirPlace) {
    Object& canvas = Build("<ScrollText width='300'/>");
    ScrollText& ticker = *canvas.GetInChildren<ScrollText>().front();
    const auto places = [&] {
        std::vector<float> left;
        for (const Text* text : canvas.GetInChildren<Text>())
            left.push_back(std::round(text->GetObject().transform.AnchoredPosition().x));
        return left;
    };
    using Places = std::vector<float>;
    ticker.SetText("short");
    ticker.StartScroll();
    EXPECT_EQ(places(), Places{0});

    ticker.SetText("The longest title that any song of this game has ever had");
    const float turn = std::round(canvas.GetInChildren<Text>().front()->PreferredWidth() + 50);
    ticker.StartScroll();
    EXPECT_EQ(places(), (Places{0, turn}));
    Seconds(0.9);
    EXPECT_EQ(places(), (Places{0, turn}));
    Seconds(1.1);
    EXPECT_NEAR(places()[0], -150, 5);
    EXPECT_NEAR(places()[1], turn - 150, 5);
    Seconds(turn / 150 - 0.5);  // in the pause before the next turn
    EXPECT_EQ(places(), (Places{0, turn}));
    Seconds(1);
    ticker.StopScroll();
    EXPECT_EQ(places(), (Places{0, turn}));
    ticker.SetText("short");
    EXPECT_EQ(places(), Places{0});

    // A row of a list is filled before it is seen.
    ticker.GetObject().SetActive(false);
    ticker.SetText("The longest title that any song of this game has ever had");
    ticker.StartScroll();
    ticker.GetObject().SetActive(true);
    Seconds(2);
    EXPECT_NEAR(places()[0], -150, 5);
}

TEST_F(WidgetsTest, MovementsBeginAtTheRightPlace) {
    Object& canvas = Build(R"(<CanvasGroup name="box" at="top" size="100 100" add="TweenController"
                                           TweenController.startAtAlpha0="true">
        <tween id="In1" kind="Fade" to="1" seconds="0.2"/>
        <tween id="Out1" kind="Move" to="300 0" seconds="0.2"/>
        <tween id="Out1" kind="Fade" to="0" seconds="0.2"/></CanvasGroup>)");
    Object& box = *canvas.Find("box");
    TweenController& controller = *box.Get<TweenController>();
    const auto look = [&] { return Vec2(box.transform.AnchoredPosition().x, box.Get<CanvasGroup>()->Alpha()); };
    controller.PlayAnim("Out1", true);
    EXPECT_EQ(look(), Vec2(0, 1));
    controller.Complete("In1", true);  // isn't playing
    controller.Complete("Out1", true);
    EXPECT_EQ(look(), Vec2(300, 0));
    controller.PlayAnim("In1", true);
    EXPECT_EQ(look(), Vec2(0, 0));
    Seconds(0.3);
    EXPECT_EQ(look(), Vec2(0, 1));
    controller.PlayAnim("unknown");
    EXPECT_EQ(look(), Vec2(0, 1));
}

TEST_F(WidgetsTest, AWebPageIsSeenOnceItHasComeAndNeverWaitedForInVain) {
    ScriptedWebPage::script = [](const std::string& address) -> ScriptedWebPage::Answer {
        return {.isEndless = address == "https://slow.example"};
    };
    const ScopeGuard noScript([] { ScriptedWebPage::script = nullptr; });
    WebView& page = *Build("<WebView/>").GetInChildren<WebView>().front();
    Log said;
    page.OnPageFinished.Subscribe([&](int, const std::string& address) { said.push_back(address); });
    page.OnLoadingError.Subscribe([&](int, const std::string&) { said.push_back("error"); });
    page.LoadURL("https://slow.example", 0.05);
    EXPECT_TRUE(StepUntil([&] { return !said.empty(); }));
    page.LoadURL("https://quick.example", 0.05);
    EXPECT_TRUE(StepUntil([&] { return said.size() == 2; }));
    Seconds(0.1);  // the time limit is for loading alone
    EXPECT_THAT(said, testing::ElementsAre("error", "https://quick.example"));

    page.Show(true);
    Seconds(0.2);
    page.Hide(false);
    Seconds(0.5);
    EXPECT_EQ(page.Get<Picture>()->Alpha(), 0);
}

TEST_F(WidgetsTest, AFadeViewLeavesAsAWhole) {
    _ui.SetWindow({1081, 1921});
    Await(screens().NavigateAsync("B"));
    const Canvas& leaving = *_world.FindByName("b")->Get<Canvas>();
    const Canvas& sheet = *_world.FindByName("transition")->Get<Canvas>();
    Task<> change = screens().NavigateAsync("A");
    Seconds(0.2);
    ASSERT_TRUE(leaving.Target());
    EXPECT_EQ(leaving.Target()->Size(), Vec2(540, 960));
    EXPECT_EQ(sheet.Order(), leaving.Order() + 10);
    Await(change);
    Seconds(0.1);
    EXPECT_FALSE(leaving.Target());
    EXPECT_EQ(sheet.Order(), 0);
    EXPECT_FALSE(context().FadeOutCanvas.Get());
}
