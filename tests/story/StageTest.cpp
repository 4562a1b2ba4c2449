#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Ui.h"
#include "engine/video/MoviePlayer.h"
#include "game/story/stage/AdvClickEvent.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"
#include "game/story/stage/AdvGraphicObjectParticle.h"
#include "game/story/stage/effects/AdvTweenPlayer.h"
#include "game/story/workshop/StoryImporter.h"
#include "tests/story/Performance.h"

using namespace game;

namespace game {
// Notes which rows it is told.
class NotingKind : public AdvGraphicObjectCanvasBase {
  public:
    std::string told;
    void ChangeResourceOnDraw(const AdvGraphicInfo&, float) override {}
    bool RequiresSwapFade(const AdvGraphicInfo&) const override { return false; }
    void SetCommandArg(const StringGridRow& row) override { told += std::string(row.Cell("Face")) + " "; }
    void SetCommandArgDelayAdvanceNotification(const StringGridRow&) override { told += "soon "; }
    FIELDS(NotingKind, ())
};
}  // namespace game

namespace {

constexpr const char* trial = SOURCE_DIR "/tests/story/trial";

// What stands where: "left: Mio Mio,smile 0 0".
std::string Picture(const Performance& show) {
    std::ostringstream text;
    const auto place = [&](const Object& object) {
        const Vec3 at = object.transform.LocalPosition();
        text << ' ' << std::round(at.x * 100) / 100 << ' ' << std::round(at.y * 100) / 100;
    };
    for (const AdvGraphicGroup& group : show.engine.GraphicManager().Groups())
        for (const auto& layer : group.Layers()) {
            if (layer->CurrentGraphics().empty()) continue;
            text << "  " << layer->Name();
            place(layer->GetObject());
            text << ':';
            for (const auto& object : layer->CurrentGraphics()) {
                text << "  " << (object == layer->DefaultObject() ? "*" : "") << object->Name() << ' '
                     << object->LastResource()->Key();
                place(object->GetObject());
            }
            text << '\n';
        }
    return text.str();
}

class StageTest : public testing::Test {
  protected:
    World world;
    Ui ui{world};
    StoryImporter importer;
    StageTest() {
        ui.SetWindow({1080, 1920});
        importer.windows.push_back("Phone");
    }
};

struct Page {
    std::string picture;
    AdvSaveData save;
};

// What a reader sees when the page waits for them.
std::vector<Page> PlayPages(Performance& show, int most = 1000) {
    std::vector<Page> pages;
    for (int frame = 0; frame < 20'000 && !show.engine.IsEndScenario() && int(pages.size()) < most; ++frame) {
        if (show.engine.Page().Status() == AdvPageStatus::WaitInputBrPage) {
            World::Current().StepUntil([&] { return !show.engine.GraphicManager().IsLoading(); });
            pages.push_back({show.engine.Page().Text() + "\n" + Picture(show), show.engine.SaveManager().CurrentAutoSaveData()});
        }
        show.rehearsal.Tap();
        World::Current().Step(1 / 60.f);
    }
    return pages;
}

TEST_F(StageTest, EachPageShowsWhatItsRowsSay) {
    const AdvImportScenarios scenarios = importer.Import(trial);
    EXPECT_THAT(importer.Mistakes(), testing::IsEmpty());
    Performance show(scenarios);
    show.engine.StartGame("Pictures");
    std::string seen;
    for (const Page& page : PlayPages(show)) seen += page.picture;
    EXPECT_TRUE(show.engine.IsEndScenario());
    EXPECT_TRUE(Rehearsal(scenarios).Play("Pictures"));  // also without a stage
    const std::string expected = ReadFile(std::string(trial) + "/Pictures.txt").value_or("");
    if (seen != expected) WriteFile(BUILD_DIR "/Pictures.txt", seen);
    EXPECT_TRUE(seen == expected) << "compare build/Pictures.txt with tests/story/trial/Pictures.txt";
}

TEST_F(StageTest, ALoadedPageLooksAsItDidAndGoesOnTheSameWay) {
    const AdvImportScenarios scenarios = importer.Import(trial);
    Performance first(scenarios);
    first.engine.StartGame("Pictures");
    const std::vector<Page> pages = PlayPages(first);
    ASSERT_GT(pages.size(), 10u);
    for (size_t i = 0; i < pages.size(); ++i) {
        Performance loaded(scenarios);
        loaded.engine.OpenLoadGame(pages[i].save);
        World::Current().StepUntil([&] { return loaded.engine.ScenarioPlayer().MainThread().IsPlaying(); });
        const std::vector<Page> now = PlayPages(loaded, 2);
        for (size_t k = 0; k < now.size(); ++k) EXPECT_EQ(now[k].picture, pages[i + k].picture) << "loaded at page " << i;
    }
}

TEST_F(StageTest, ALayerAtABorderIsThereAlsoWhenItWasSavedInAnotherWindow) {
    const AdvImportScenarios scenarios{
        {{"test",
          {{"Layer", "LayerName\tType\tOrder\tWidth\tBorderLeft\nstrip\tSprite\t1\t300\t0"}},
          {{"Start",
            "Command\tArg1\tArg2\tArg3\tArg5\tText\n*Start\n"
            "Tween\tstrip\tMoveAdd\tx=9\tpingPong=0\n\t\t\t\t\tHello.\n\t\t\t\t\tStill here."}}}}};
    Performance upright(scenarios);
    upright.engine.StartGame();
    const AdvSaveData save = PlayPages(upright, 2).at(1).save;
    ui.SetWindow({1920, 1080});
    Performance wide(scenarios);
    const Transform& strip = wide.engine.GraphicManager().FindLayer("strip")->GetObject().transform;
    const float place = strip.LocalPosition().x;
    wide.engine.OpenLoadGame(save);
    World::Current().StepUntil([&] { return wide.engine.ScenarioPlayer().MainThread().IsPlaying(); });
    EXPECT_NEAR(strip.LocalPosition().x, place, 0.1f) << "about which it sways";
}

// Each window shows as much of the stage as its shape allows; beyond that bars remain.
TEST_F(StageTest, TheStageFitsItsWindow) {
    struct Case {
        const char* camera;
        Vec2 window, size;
        Box part;
    };
    const char* fixed = "<LetterBoxCamera/>";
    const char* flexible = "<LetterBoxCamera isFlexible='true' maxWidth='1200'/>";
    const char* high = "<LetterBoxCamera isFlexible='true' maxWidth='1200' anchor='UpperCenter'/>";
    const Case cases[] = {{fixed, {1600, 900}, {800, 600}, {{0.125f, 0}, {0.875f, 1}}},
                          {flexible, {1600, 1000}, {960, 600}, {{0, 0}, {1, 1}}},
                          {flexible, {800, 600}, {800, 600}, {{0, 0}, {1, 1}}},
                          {high, {800, 1000}, {800, 600}, {{0, 0.4f}, {1, 1}}}};
    Scene& scene = world.CreateScene("Cameras");
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    for (const Case& each : cases) {
        ui.SetWindow(each.window);
        auto& camera = *BuildObject(each.camera, scene).Get<LetterBoxCamera>();
        EXPECT_EQ(camera.CurrentSize(), each.size);
        const Box area = camera.CachedCamera().GetView().area;
        const Box whole{{0, 0}, each.window};
        const Box part = area == Box() ? whole : area;
        EXPECT_NEAR(part.min.x, each.part.min.x * each.window.x, 1);
        EXPECT_NEAR(part.min.y, each.part.min.y * each.window.y, 1);
        EXPECT_NEAR(part.max.x, each.part.max.x * each.window.x, 1);
        EXPECT_NEAR(part.max.y, each.part.max.y * each.window.y, 1);
    }
}

// Rows say pixels, and layers of artists count in units of a hundred.
TEST_F(StageTest, ThingsAreAsLargeAndAsFarOnLayersOfArtists) {
    Performance show(importer.Import(trial));
    const AdvGraphicManager& graphics = show.engine.GraphicManager();
    const auto seen = [&](const char* name) {  // its size, and where it stands on its layer, in units
        const AdvGraphicObject& object = *graphics.FindObject(name);
        const Transform& picture = object.RenderObject()->GetObject().transform;
        return Vec4(glm::length(picture.WorldMatrix()[0]) * picture.Size(),
                    Vec2(picture.Position() - object.Layer()->GetObject().transform.Position()));
    };
    const StringGrid sheet("Main", StringGridType::Tsv, "Arg4\tArg5\n100\t-50\n");
    const auto expectSame = [&](const char* name, Vec2 place) {
        EXPECT_LT(glm::distance(seen(name), Vec4(Vec2(seen("star")), place)), 0.001f) << name;
    };
    for (const auto& [layer, name] : {std::pair("things", "star"), {"left", "other"}, {"center", "third"}}) {
        const auto picture = graphics.Settings().Texture().FindGraphicInfoList("star")->Main();
        graphics.DrawObjectOnLayer(layer, name, {picture, 0})->SetCommandArg(sheet.Rows()[1]);
        expectSame(name, {1, -0.5f});
    }
    graphics.FindObject("other")->SetPivot(Vec2(0), Vec2(0), AdvPositionType::SpritePos);
    graphics.ChangeLayer("other", "front", ChangeLayerMode::KeepLocal, 0);
    expectSame("other", {1, -0.5f});
    graphics.ChangeLayer("other", "right", ChangeLayerMode::KeepGlobal, 0);
    expectSame("other", {1 - 2.6f, -0.5f});
    graphics.ChangeLayer("third", "front", ChangeLayerMode::ResetLocal, 0);
    expectSame("third", {0, 0});

    auto sparks = std::make_shared<AdvGraphicInfo>("Character", "sparks", "2DPrefab");
    sparks->FileName = "StorySparks";
    sparks->RenderTextureSetting = {AdvRenderTextureMode::DefaultShader, {600, 400}};
    graphics.DrawObjectOnLayer("left", "sparks", {sparks, 0});
    EXPECT_EQ(Vec2(seen("sparks")), Vec2(6, 4)) << "drawn off the screen first";

    Object& star = graphics.FindObject("star")->GetObject();
    star.Parent()->transform.SetLocalScale(0.02f);
    AdvTweenPlayer::Play(star, {"MoveTo", "x=200 time=0", "", ""});
    EXPECT_FLOAT_EQ(star.transform.LocalPosition().x, 200) << "as Arg4 on a layer that has grown";
    graphics.Root()->transform.SetLocalScale(2);
    AdvTweenPlayer::Play(*star.Parent(), {"MoveTo", "x=200 time=0", "", ""});
    EXPECT_FLOAT_EQ(star.Parent()->transform.LocalPosition().x, 2) << "as in the sheet Layer";
    AdvTweenPlayer::Play(*star.Parent(), {"ScaleTo", "x=3 time=0", "", ""});
    EXPECT_FLOAT_EQ(star.Parent()->transform.LocalScale().x, 0.03f) << "three times as large";
    AdvTweenPlayer::Play(*star.Parent(), {"ColorTo", "alpha=0.5 time=0", "", ""});
    EXPECT_EQ(star.Get<AdvEffectColor>()->MulColor().a, 0.5f);
    graphics.ChangeLayer("star", "front", ChangeLayerMode::KeepLocal, 0);
    EXPECT_EQ(star.Get<AdvEffectColor>()->MulColor().a, 1);
}

TEST_F(StageTest, AThingMayHaveAnArtistsName) {
    const char* rows = "Command\tArg1\tArg2\tArg3\n*Start\nSprite\tMio\tstar\tfront\n\tMio\nSprite\tMio\theart\n";
    Performance show(Episode(importer.Import(trial), rows));
    show.engine.StartGame();
    world.StepUntil([] { return false; }, 60);
    EXPECT_EQ(Picture(show), "  left -2.6 0:  *Mio Mio, 0 0\n  front 0 0:  Mio heart 0 0\n");
}

TEST_F(StageTest, AChoiceStaysOneWhenItIsDrawnAnew) {
    const char* rows =
        "Command\tArg1\tArg4\tText\n*Start\nSprite\tstar\nSelectionClick\t*First\tstar\n"
        "SelectionClick\t*Last\tstar\n*First\n\t\t\tFirst\n*Last\n\t\t\tLast\n";
    Performance show(Episode(importer.Import(trial), rows));
    show.engine.StartGame();
    ASSERT_TRUE(world.StepUntil([&] { return show.engine.SelectionManager().IsWaitInput(); }));
    EXPECT_EQ(show.engine.SelectionManager().TotalCount(), 1);
    const AdvGraphicManager& graphics = show.engine.GraphicManager();
    AdvGraphicObject& star = *graphics.FindObject("star");
    const AdvGraphicBase* before = star.RenderObject();
    star.Draw(graphics.Settings().Texture().FindGraphicInfoList("window")->Main(), 0);
    ASSERT_TRUE(world.StepUntil([&] { return star.RenderObject() != before; }));
    ASSERT_TRUE(star.RenderObject()->Get<AdvClickEvent>());
    graphics.FindLayerByObjectName("star")->FadeOut("star", 0);
    const AdvGraphicInfoPtr heart = graphics.Settings().Texture().FindGraphicInfoList("heart")->Main();
    const AdvGraphicObject& moved = *graphics.DrawObjectOnLayer("front", "star", {heart, 0});
    world.Step(0.01f);
    const auto* choice = moved.RenderObject()->Get<AdvClickEvent>();
    ASSERT_TRUE(choice);
    const auto click = choice->Click;  // it takes itself away
    click();
    EXPECT_TRUE(world.StepUntil([&] { return show.engine.Page().Text() == "Last"; })) << "the newest row counts";
}

TEST_F(StageTest, ATapShortensPicturesThatFollowEachOther) {
    const char* rows = "Command\tArg1\tArg6\tText\n*Start\n\t\t\tOne\nSprite\tmemories\nWait\t\t60\n";
    Performance show(Episode(importer.Import(trial), rows));
    show.engine.StartGame();
    EXPECT_TRUE(world.StepUntil([&] { return show.engine.Page().IsWaitBrPage(); }));
    show.engine.UiManager().OnPointerDown();  // this one turns the page
    const MoviePlayer* screen = nullptr;
    EXPECT_TRUE(world.StepUntil([&] { return (screen = world.FindFirst<MoviePlayer>()) && screen->Alpha() == 1; }, 60));
    ASSERT_FALSE(screen->IsPlaying());
    show.engine.UiManager().OnPointerDown();
    EXPECT_TRUE(world.StepUntil([&] { return screen->Alpha() == 0; }, 40));
}

// A fade that is replaced or skipped ends whoever waits for it, and nobody is left half there.
TEST_F(StageTest, FadesEndAndTellIt) {
    Performance show(importer.Import(trial));
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    const AdvGraphicInfoPtr star = graphics.Settings().Texture().FindGraphicInfoList("star")->Main();
    AdvGraphicObject& object = *graphics.DrawObjectOnLayer("things", "star", {star, 1});
    int ended = 0;
    const auto end = [&] { ++ended; };
    object.FadeIn(1, end);
    world.StepUntil([&] { return object.EffectColor().FadeAlpha() > 0.5f; });
    object.FadeIn(1, end);
    EXPECT_EQ(ended, 1);
    EXPECT_GT(object.EffectColor().FadeAlpha(), 0.5f);  // goes on from there
    graphics.SkipFade("star");
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(object.EffectColor().FadeAlpha(), 1);
    object.FadeIn(1, end);
    graphics.Clear();
    EXPECT_EQ(ended, 3);
    EXPECT_FALSE(graphics.FindObject("star"));
}

TEST_F(StageTest, RowsWithADelayAreAnnouncedAndToldEachAtItsTime) {
    AddTemplates("<templates><template name='Noting'><Object add='NotingKind'/></template></templates>");
    Performance show({{{"test", {{"Texture", "Label\tType\tFileType\tFileName\nx\tSprite\tOverridePrefab\tNoting\n"}}, {}}}});
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    const AdvGraphicInfoPtr info = graphics.Settings().Texture().FindGraphicInfoList("x")->Main();
    AdvGraphicObject& object = *graphics.SpriteManager().DrawOnLayer("", "x", {info, 0});
    const auto& told = dynamic_cast<NotingKind&>(*object.TargetObject()).told;
    const StringGrid sheet("Main", StringGridType::Tsv, "Command\tFace\n\tsad\n\tsmile\n\tshy\n");
    object.SetCommandArg(sheet.Rows()[1], 1);
    object.SetCommandArg(sheet.Rows()[2], 0.5f);
    const auto wait = [&](float seconds) { world.StepUntil([] { return false; }, int(seconds * 60)); };
    wait(0.4f);
    EXPECT_EQ(told, "soon ");
    wait(0.2f);
    EXPECT_EQ(told, "soon smile ");
    wait(0.5f);
    EXPECT_EQ(told, "soon smile soon sad ");
    object.SetCommandArg(sheet.Rows()[1], 1);
    object.SetCommandArg(sheet.Rows()[3]);  // at once: nothing older comes any more
    wait(1.5f);
    EXPECT_EQ(told, "soon smile soon sad shy ");
    ForgetSceneFiles();  // and the template with them
}

TEST_F(StageTest, ALoadedThingIsAsFarInItsOwnAnimation) {
    const char* sign = "<CanvasGroup add='Animator' Animator.clips='Loading'/>";
    AddTemplates(Join("<templates><template name='Sign'>", sign, "</template></templates>"));
    const char* sheet = "Label\tType\tFileType\tFileName\tAnimationState\nsign\tSprite\t2DPrefab\tSign\tWait\n";
    Performance show({{{"test", {{"Texture", sheet}}, {}}}});
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    const AdvGraphicInfoPtr info = graphics.Settings().Texture().FindGraphicInfoList("sign")->Main();
    const auto draw = [&](const char* name) { return graphics.SpriteManager().DrawOnLayer("", name, {info, 0}); };
    const auto time = [](const AdvGraphicObject& sign) {
        return sign.GetObject().GetInChildren<Animator>().front()->StateTime();
    };
    AdvGraphicObject &first = *draw("first"), &loaded = *draw("loaded");
    first.SetCommandArg(*info->RowData());
    world.StepUntil([&] { return time(first) > 0.5f; });
    BinaryWriter record;
    first.Write(record);
    loaded.Read(record.Take(), info);
    world.StepUntil([&] { return !loaded.IsLoading(); });
    EXPECT_NEAR(time(loaded), time(first), 0.1f);

    // Shown by now, it fades into its beginning.
    const auto alpha = [&] { return first.GetObject().GetInChildren<Animator>().front()->Get<Fadeable>()->Alpha(); };
    world.StepUntil([&] { return alpha() == 1; });
    first.SetCommandArg(*info->RowData());
    EXPECT_EQ(alpha(), 1);
    world.Step(0.1f);
    EXPECT_NEAR(alpha(), 0.5f, 0.01f);
    ForgetSceneFiles();
}

TEST_F(StageTest, LayersAlignTheirPicturesAlsoAfterALoad) {
    const char* layers =
        "LayerName\tType\tOrder\tAlign\nplace\tBg\t0\nlow\tSprite\t1\tBottomCenter\nfront\tSprite\t2\n";
    const char* pictures = "Label\tType\tFileType\tFileName\nx\tSprite\t\tx\nwhole\tSprite\tCustom2D\tStorySparks\n";
    Performance show({{{"test", {{"Layer", layers}, {"Texture", pictures}}, {}}}});
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    const auto draw = [&](const char* layer, const std::string& name, const char* label) {
        const AdvGraphicInfoPtr info = graphics.Settings().Texture().FindGraphicInfoList(label)->Main();
        return graphics.DrawObjectOnLayer(layer, name, {info, 0});
    };
    const auto picture = [&](const std::string& name) -> const Transform& {
        return graphics.FindObject(name)->RenderObject()->GetObject().transform;
    };
    draw("low", "whole", "whole");
    EXPECT_EQ(picture("whole").Size(), graphics.FindLayer("low")->GetObject().transform.Size());
    draw("low", "x", "x");
    const float foot = picture("x").Position().y;
    EXPECT_LT(foot, -1);
    graphics.ChangeLayer("x", "front", ChangeLayerMode::KeepGlobal, 0);
    const StringGrid aside("Main", StringGridType::Tsv, "Arg4\n-400\n");
    draw("place", graphics.BgSpriteName, "x")->SetCommandArg(aside.Rows()[1]);
    const float size = picture(graphics.BgSpriteName).LocalScale().x;  // it fills the screen from there

    BinaryWriter writer;
    graphics.OnWrite(writer);
    const std::string save = writer.Take();
    graphics.Clear();
    BinaryReader reader(save);
    graphics.OnRead(reader);
    ASSERT_TRUE(world.StepUntil([&] { return !graphics.IsLoading(); }));
    EXPECT_NEAR(picture("x").Position().y, foot, 0.001f);
    EXPECT_NEAR(picture(graphics.BgSpriteName).LocalScale().x, size, 0.001f);
}

TEST_F(StageTest, WhatFliesBelowAPictureLeavesWithIt) {
    const char* rows =
        "Command\tArg1\tArg3\tArg6\tText\n*Start\nSprite\tstar\nParticle\train\tthings,star\nSpriteOff\tstar\t\t1\n"
        "Jump\t*Next\n*Next\n\t\t\t\tHere.\nParticle\train\nWait\t\t\t2\n";
    const AdvImportScenarios scenarios = Episode(importer.Import(trial), rows);
    Performance first(scenarios), loaded(scenarios);
    const auto isReading = [](Performance& show) { return show.engine.Page().Text() == "Here."; };
    first.engine.StartGame();
    ASSERT_TRUE(world.StepUntil([&] { return isReading(first); }));
    loaded.engine.OpenLoadGame(first.engine.SaveManager().CurrentAutoSaveData());
    ASSERT_TRUE(world.StepUntil([&] { return isReading(loaded); }));
    for (Performance* show : {&first, &loaded}) {
        const AdvGraphicManager& graphics = show->engine.GraphicManager();
        EXPECT_FALSE(graphics.FindObject("rain"));
        EXPECT_TRUE(show->ReadOn(Way::Patient));
        EXPECT_TRUE(graphics.FindObject("rain")) << "this one flies on its own";
    }
}

TEST_F(StageTest, WhatFliesBelowAPictureGoesToAnotherLayerWithIt) {
    Performance show(importer.Import(trial));
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    const AdvGraphicInfoPtr star = graphics.Settings().Texture().FindGraphicInfoList("star")->Main();
    graphics.DrawObjectOnLayer("things", "star", {star, 0});
    const AdvGraphicInfoPtr drops = graphics.Settings().Particle().FindGraphicInfo("rain");
    AdvGraphicObject& rain = *graphics.DrawObjectOnLayer("things", "rain", {drops, 0});
    dynamic_cast<AdvGraphicObjectParticle&>(*rain.TargetObject()).FlyBelow("star");
    rain.GetObject().transform.SetLocalPosition({30, 40, 0});
    const Transform& picture = rain.TargetObject()->GetObject().transform;
    const auto seen = [&] { return std::pair(picture.Position(), glm::length(Vec3(picture.WorldMatrix()[0]))); };
    const auto before = seen();
    for (const char* layer : {"center", "front"}) {
        graphics.ChangeLayer("star", layer, ChangeLayerMode::KeepGlobal, 0);
        EXPECT_EQ(graphics.FindLayerByObjectName("rain"), graphics.FindLayer(layer));
        EXPECT_LT(glm::distance(seen().first, before.first), 0.001f) << layer;
        EXPECT_NEAR(seen().second, before.second, 0.001f * before.second) << layer;
    }
}

TEST_F(StageTest, WhoComesForAnotherFindsTheLayerInItsPlace) {
    Performance show(importer.Import(trial));
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    const AdvGraphicInfoPtr mio = graphics.Settings().Character().FindData("Mio,")->Graphics.Main();
    const auto draw = [&](const char* name) { graphics.CharacterManager().DrawToDefault(name, {mio, 0}); };
    Transform& layer = graphics.CharacterManager().DefaultLayer()->GetObject().transform;
    draw("Mio");
    const Vec3 place = layer.LocalPosition();
    layer.SetLocalPosition(Vec3(5, 0, 0));
    draw("Mio");
    EXPECT_EQ(layer.LocalPosition().x, 5);
    draw("Somebody");
    EXPECT_EQ(layer.LocalPosition(), place);
}

// A layer goes with all its pictures, whoever has left meanwhile. Who comes back under the same name stays.
TEST_F(StageTest, RuleFadesEndAndTakeNobodyElseAlong) {
    Performance show(importer.Import(trial));
    const AdvGraphicManager& graphics = show.engine.GraphicManager();
    AdvSettingDataManager& settings = graphics.Settings();
    const auto draw = [&](const char* name) {
        graphics.DrawObjectOnLayer("things", name, {settings.Texture().FindGraphicInfoList(name)->Main(), 0});
    };
    AdvGraphicLayer& layer = *graphics.FindLayer("things");
    for (const char* name : {"star", "heart", "window"}) draw(name);
    graphics.FindObject("heart")->GetObject().SetParent(&graphics.FindObject("star")->GetObject());
    graphics.FindObject("star")->GetObject().DestroyNow();  // and with it the heart
    int ended = 0;
    const auto end = [&] { ++ended; };
    const auto wait = [] { World::Current().StepUntil([] { return false; }, 60); };
    layer.RuleFadeOut({.RuleName = "clouds"}, end);
    wait();
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(layer.Root().Children().empty());

    draw("star");
    layer.RuleFadeOut({.RuleName = "clouds", .Animation = settings.Animation().FindData("Appear")}, end);
    draw("star");
    wait();
    EXPECT_EQ(ended, 2);
    EXPECT_TRUE(graphics.FindObject("star"));
    EXPECT_EQ(layer.Root().Children().size(), 1u);
}

TEST_F(StageTest, APlaceThatLeavesTakesTheOneBelowAlong) {
    Performance show(importer.Import(trial));
    const AdvGraphicManager& graphics = show.engine.GraphicManager();
    AdvGraphicGroup& places = show.engine.GraphicManager().BgManager();
    const auto draw = [&](const char* label, float seconds) {
        places.DrawToDefault("BG", {graphics.Settings().Texture().FindGraphicInfoList(label)->Main(), seconds});
    };
    draw("bus_day", 0);
    draw("tram_lamps", 2);
    world.Step(0.1f);
    places.FadeOutAll(0.5f);
    EXPECT_TRUE(graphics.IsFadingObjects(AdvGraphicType::Bg));
    world.StepUntil([] { return false; }, 40);
    EXPECT_FALSE(graphics.IsFadingObjects(AdvGraphicType::Bg));
    EXPECT_TRUE(places.DefaultLayer()->Root().Children().empty());
}

TEST_F(StageTest, APlaceThatHasHardlyComeStaysBetweenTheOthers) {
    Performance show(importer.Import(trial));
    const AdvGraphicManager& graphics = show.engine.GraphicManager();
    const auto draw = [&](const char* label, float seconds) {
        const AdvGraphicInfoPtr place = graphics.Settings().Texture().FindGraphicInfoList(label)->Main();
        return show.engine.GraphicManager().BgManager().DrawToDefault("BG", {place, seconds});
    };
    draw("bus_day", 0);
    draw("tram_lamps", 2);
    world.StepUntil([] { return false; }, 60);
    const Object& newest = draw("bus_day", 2)->GetObject();
    std::vector<float> shares;  // of the newest, and then of those under it from the lowest up
    for (const AdvGraphicObject* place : newest.GetInChildren<AdvGraphicObject>())
        shares.push_back(place->EffectColor().FadeAlpha());
    EXPECT_THAT(shares, testing::ElementsAre(0, 1, testing::FloatNear(0.5f, 0.05f)));
}

// What stands before the artists in one place isn't seen in another that lies over it.
TEST_F(StageTest, PlacesOverEachOtherDontMix) {
    Performance show(importer.Import(trial));
    const AdvGraphicManager& graphics = show.engine.GraphicManager();
    const auto draw = [&](const char* layer, const char* label) {
        const auto place = graphics.Settings().Texture().FindGraphicInfoList(label)->Main();
        return graphics.DrawObjectOnLayer(layer, graphics.BgSpriteName, {place, 0});
    };
    const AdvGraphicObject *below = draw("place", "bus_day"), *above = draw("curtain", "tram_lamps");
    const auto near = [](const AdvGraphicObject& place) {
        return place.GetObject().Find("near")->Get<engine::Picture>()->Alpha();
    };
    world.Step(0.1f);
    EXPECT_EQ(near(*below), 0);
    EXPECT_GT(near(*above), 0);
    EXPECT_EQ(graphics.FindPlace(), above) << "its light falls on the artists";
    graphics.FindLayer("curtain")->FadeOutAll(0);
    world.Step(0.1f);
    EXPECT_GT(near(*below), 0);
}

TEST_F(StageTest, APlaceNeverShowsItsEdge) {
    Performance show(importer.Import(trial));
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    graphics.BgManager().DrawToDefault("BG", {graphics.Settings().Texture().FindGraphicInfoList("bus_day")->Main(), 0});
    Transform& place = graphics.FindObject("BG")->GetObject().transform;
    for (const auto& [way, angle] : {std::pair(Vec3(0), 0.f), {Vec3(300, 200, 0), 0.f}, {Vec3(-900, 0, 0), 20.f}}) {
        place.SetLocalPosition(way);
        place.SetAngle(angle);
        world.Step(0.1f);
        const Object& sky = *world.FindByName("far");
        const Box seen = show.engine.Cameras().CameraList()[0]->GetLetterBoxCamera().SeenIn(sky);
        const Box shown = sky.transform.Rect();
        EXPECT_TRUE(glm::all(glm::lessThanEqual(shown.min, seen.min + 0.1f))) << way.x << ' ' << angle;
        EXPECT_TRUE(glm::all(glm::greaterThanEqual(shown.max, seen.max - 0.1f))) << way.x << ' ' << angle;
    }
}

// No black picture in between.
TEST_F(StageTest, APlaceStaysWhileTheWindowIsTurned) {
    Performance show(importer.Import(trial));
    AdvGraphicManager& graphics = show.engine.GraphicManager();
    graphics.BgManager().DrawToDefault("BG", {graphics.Settings().Texture().FindGraphicInfoList("bus_day")->Main(), 0});
    const auto arrive = [&] {
        Pictures::Finish();
        world.Step(0.1f);
    };
    arrive();
    const auto& sky = *world.FindByName("far")->Get<engine::Picture>();
    const SpritePtr upright = sky.GetSprite();
    ui.SetWindow({1920, 1080});
    world.Step(0.1f);
    EXPECT_FALSE(sky.GetSprite()->IsLoading());
    arrive();
    EXPECT_NE(sky.GetSprite(), upright);
    EXPECT_FALSE(sky.IsLoading());
}

}  // namespace
