#include <gmock/gmock.h>

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "engine/video/MoviePlayer.h"
#include "game/story/actors/CanvasFadeTextureStream.h"
#include "game/story/windows/AdvCanvasSelection.h"
#include "game/story/windows/AdvOpenGallery.h"
#include "game/story/windows/CanvasView.h"
#include "game/story/windows/SystemUi.h"
#include "game/story/workshop/Rehearsal.h"
#include "game/story/workshop/TextRoom.h"
#include "tests/story/Episodes.h"

using namespace game;

namespace {

class StoryInterfaceTest : public testing::Test {
  protected:
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Story");
    void Seconds(float seconds) {
        for (; seconds > 0; seconds -= 0.05f) world.Step(0.05f);
    }
};

struct Page : CanvasView {};

}  // namespace

TEST_F(StoryInterfaceTest, AViewTakesTapsOnlyWhileItIsWhollyThere) {
    Object& object = scene.AddRoot("page");
    object.SetActive(false);
    const CanvasGroup& group = object.Add<CanvasGroup>();
    object.Add<CanvasViewTransitionCrossFade>();
    Page& view = object.Add<Page>();
    int closed = 0;
    view.OnClose.Subscribe([&] { ++closed; });

    view.Open();
    EXPECT_FALSE(group.IsInteractable());
    Seconds(0.3f);
    EXPECT_TRUE(group.IsInteractable());
    EXPECT_EQ(group.Alpha(), 1);

    view.Close();
    Seconds(0.1f);
    EXPECT_FALSE(group.IsInteractable());
    view.Open();  // the old one is gone first
    EXPECT_EQ(closed, 1);
    Seconds(0.3f);
    EXPECT_EQ(view.Status(), CanvasViewStatus::Opened);

    Object& other = scene.AddRoot("other");
    other.Add<CanvasGroup>();
    Page& next = other.Add<Page>();
    next.Open(&view);
    view.Close();
    Seconds(0.3f);
    EXPECT_FALSE(object.IsActive());
    next.Close();
    next.Open();  // still from there
    next.Back();
    EXPECT_FALSE(other.IsActive());  // nothing fades there
    EXPECT_TRUE(view.IsOpen());
}

TEST_F(StoryInterfaceTest, AnAnswerMayOpenTheNextQuestion) {
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    BuildObject("<Canvas><StorySystemUi/></Canvas>", scene);
    SystemUi& system = *SystemUi::GetInstance();
    const AdvUiManager& ui = scene.container.Get<AdvUiManager>();
    const auto tap = [&](size_t index) { scene.Roots()[0]->GetInChildren<Button>()[index]->Click(); };
    int answers = 0;
    system.OpenDialogYesNo("Again?", [&] { system.OpenDialog("Sure?", {{"Yes", [&] { ++answers; }}, {"No"}, {"Help"}}); });
    world.Step(0.1f);
    EXPECT_EQ(scene.Roots()[0]->GetInChildren<Button>().size(), 2u);
    tap(0);
    world.Step(0.1f);
    EXPECT_EQ(scene.Roots()[0]->GetInChildren<Button>().size(), 3u);
    EXPECT_TRUE(ui.IsStill()) << "the story waits";
    tap(0);
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(scene.Roots()[0]->GetInChildren<Button>().empty());
    EXPECT_FALSE(ui.IsStill());

    // Whether to leave the game.
    for (const size_t answer : {1, 0}) {
        world.FindByName("SystemUi")->Send("OnOpenDialogExitGame");
        tap(answer);
        EXPECT_EQ(world.IsQuitting(), answer == 0);
    }
}

// In another language they may be a third longer.
TEST_F(StoryInterfaceTest, EveryLineOfTheEpisodesFitsItsWindow) {
    const TextRoom room;
    EXPECT_GT(room.CountHidden(std::string(400, 'w')), 100);
    EXPECT_EQ(NovelTextData("<size=150%>Big</size>").noTagText, "Big") << "with a window come the tags of its texts";
    int lines = 0;
    ForEachEpisode([&](AdvDataManager& data) {
        data.ForEachCommand([&](const AdvCommand& command) {
            const auto* line = dynamic_cast<const AdvCommandText*>(&command);
            if (!line) return;
            ++lines;
            const std::string text = line->Text(), plain = NovelTextData(text).noTagText;
            EXPECT_EQ(room.CountHidden(text + " " + plain.substr(0, plain.size() / 3)), 0) << text;
        });
    });
    EXPECT_GT(lines, 500);
}

TEST_F(StoryInterfaceTest, ALineStaysInItsPlaceWhenThePageGoesOn) {
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    BuildObject("<Canvas add='ReadingWheel'><Panel/>"
                "<Object add='AdvCanvasMessageWindowManager'><MessageWindow/></Object></Canvas>", scene);
    AdvEngine& engine = scene.container.Get<AdvEngine>();
    const char* rows = "Command\tText\tPageCtrl\n*Start\nHideMenuButton\n\tOne\tInput\n\t and two <param=1 + 1>\n";
    const Rehearsal reader({{{"test", {}, {{"Start", rows}}}}}, engine);
    engine.StartGame();
    Seconds(0.5f);
    const TextLayout& line = world.FindByName("line")->Get<Text>()->Layout();
    const float left = line.Characters()[0].left;
    ui.Simulate({.kind = InputEvent::Wheel, .position = ui.WindowSize() * 0.5f, .wheel = {0, -1}});
    Seconds(0.5f);
    EXPECT_EQ(engine.Page().TextData().noTagText, "One and two 2") << "the wheel needs no menu";
    EXPECT_NEAR(line.Characters()[0].left, left, 30);  // the number wasn't known
}

TEST_F(StoryInterfaceTest, AllChoicesAreSeenHoweverManyThereAre) {
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    BuildObject("<Canvas><StoryChoices at='bottom wide' size='-16 0' pos='0 440'/></Canvas>", scene);
    AdvSelectionManager& selections = scene.container.Get<AdvSelectionManager>();
    ui.SetWindow({1920, 1080});
    for (int i = 0; i < 13; ++i) selections.AddSelection({.jumpLabel = "Next", .text = "Yes"});
    selections.Show();
    for (const Vec2 window : {Vec2(1920, 1080), Vec2(1080, 1920)}) {
        ui.SetWindow(window);
        Seconds(2);
        const auto buttons = scene.Roots()[0]->GetInChildren<Button>();
        ASSERT_GE(buttons.size(), 13u);
        for (const Button* button : buttons) {
            EXPECT_GE(button->WindowArea().min.y, 0);
            EXPECT_LE(button->WindowArea().max.y, window.y);
        }
    }
}

TEST_F(StoryInterfaceTest, AChoiceStandsInItsOwnPlaceHoweverManyThereAre) {
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    BuildObject("<Canvas><StoryChoices at='bottom wide' size='-16 0' pos='0 440'/></Canvas>", scene);
    AdvSelectionManager& selections = scene.container.Get<AdvSelectionManager>();
    for (const int others : {0, 4, 1}) {
        ui.SetWindow({1080, 1920});
        selections.AddSelection({.text = "Here", .x = 100, .y = 900});
        for (int i = 0; i < others; ++i) selections.AddSelection({.text = "There"});
        selections.Show();
        Seconds(1);
        const auto buttons = scene.Roots()[0]->GetInChildren<AdvCanvasSelection>();
        const auto here = std::ranges::find(buttons, "Here", [](auto* button) { return button->Data().text; });
        ASSERT_NE(here, buttons.end());
        EXPECT_EQ(Vec2((*here)->GetObject().transform.LocalPosition()), Vec2(100, 900)) << others;
        const Button& button = *(*here)->Get<Button>();
        EXPECT_FALSE(button.IsInteractable()) << "the line isn't there yet";
        selections.TryStartWaitInput();
        EXPECT_TRUE(button.IsInteractable());
        for (const Vec2 window : {Vec2(1080, 1920), Vec2(1920, 1080)}) {
            ui.SetWindow(window);
            Seconds(0.1f);
            EXPECT_GT(button.WindowArea().min.y, 0);
            EXPECT_LE(button.WindowArea().max.y, window.y);
        }
        selections.Clear();
    }
}

TEST_F(StoryInterfaceTest, TheWholeGalleryOpensAtOnce) {
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    std::vector<std::unique_ptr<const StringGrid>> sheets;
    const auto add = [&](const char* name, const char* text) {
        sheets.push_back(std::make_unique<StringGrid>(name, StringGridType::Tsv, text));
    };
    add("Texture", "Label\tType\tFileName\tThumbnail\nsea\tEvent\tsea\tsmall\nhill\tEvent\thill\t\nbus\tBg\tbus\tsmall");
    add("SceneGallery", "ScenarioLabel\tTitle\tThumbnail\n*Rain\tRain\train");
    const AdvEngine& engine = scene.container.Get<AdvEngine>();
    engine.DataManager().Settings().BootInit(std::move(sheets));
    BuildObject("<Object add='AdvOpenGallery'/>", scene).Get<AdvOpenGallery>()->OpenAll();
    const AdvGallerySaveData& gallery = engine.SystemSaveData().GalleryData;
    EXPECT_TRUE(gallery.CheckSceneLabel("Rain"));
    EXPECT_TRUE(gallery.CheckCgLabel("sea"));
    EXPECT_FALSE(gallery.CheckCgLabel("hill"));
    EXPECT_FALSE(gallery.CheckCgLabel("bus"));
}

TEST_F(StoryInterfaceTest, FilmsFollowPicturesOutsideAStoryToo) {
    Object& object = BuildObject("<MoviePlayer add='CanvasFadeTextureStream'>"
                                 "<fadeTexture moviePath='movies/how_to_tap.mp4'/></MoviePlayer>", scene);
    object.Get<CanvasFadeTextureStream>()->Play();
    EXPECT_TRUE(world.StepUntil([&] { return object.Get<MoviePlayer>()->Seconds() > 0; }, 10));
}
