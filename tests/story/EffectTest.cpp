#include <gmock/gmock.h>

#include <filesystem>

#include "engine/render/Screen.h"
#include "game/story/actors/StoryFilm.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/effects/AdvAnimationPlayer.h"
#include "game/story/stage/effects/AdvTweenPlayer.h"
#include "game/story/stage/effects/ImageEffects.h"
#include "tests/story/Performance.h"

using namespace game;

namespace {

using EffectTest = TrialChapter;

std::string Read(const AdvImportScenarios& trial, const char* label, Way way) {
    Performance show(trial);
    show.engine.StartGame(label);
    EXPECT_TRUE(show.ReadOn(way)) << label << " stops at " << show.engine.Page().Text();
    World::Current().StepUntil([&] { return !show.engine.GraphicManager().IsLoading(); });
    return show.Seen();
}

TEST_F(EffectTest, AllEndAndEndAlikeHoweverOneReads) {
    const auto check = [](const AdvImportScenarios& scenarios, const char* label) {
        const std::string seen = Read(scenarios, label, Way::Patient);
        EXPECT_TRUE(Read(scenarios, label, Way::Tapping) == seen) << label;
        EXPECT_TRUE(Read(scenarios, label, Way::Skipping) == seen) << label;
    };
    for (const char* label : {"Effects", "Screen"}) check(trial, label);
    for (const auto& episode : std::filesystem::directory_iterator(SOURCE_DIR "/demo/stories")) {
        SCOPED_TRACE(episode.path());
        if (episode.is_directory()) check(StoryImporter().Import(episode.path()), "Start");
    }
}

// A film that repeats would hold them for ever.
TEST_F(EffectTest, FilmsEndOrLetTheReaderGoOn) {
    const struct {
        const char* film;
        bool goesOnAlone;
    } cases[] = {{"Movie\thow_to_tap\t\tfalse\t\t1", true},
                 {"Movie\thow_to_tap\ttrue\tfalse\t\t1", false},
                 {"Movie\thow_to_tap\ttrue\tfalse", false},
                 {"Video\thow_to_tap\tSpriteCamera\ttrue\tfalse", false},
                 {"Video\thow_to_tap\tSpriteCamera", false}};
    for (const auto& [film, goesOnAlone] : cases) {
        constexpr const char* heading = "Command\tArg1\tArg2\tArg3\tArg4\tArg6\n*Start\n";
        trial.chapters[0].dataList = {{"Start", Join(heading, film, "\nWait\t\t\t\t\t60\n")}};
        Performance show(trial);
        show.engine.StartGame();
        const auto isBehind = [&] {
            const AdvCommand* command = show.engine.ScenarioPlayer().MainThread().CurrentCommand();
            return command && command->Is("Wait");
        };
        const auto hasFilm = [&] { return world.FindFirst<StoryFilm>() != nullptr; };
        show.engine.Config().IsSkip = show.engine.Config().Current().isSkipUnread = true;
        EXPECT_TRUE(world.StepUntil(hasFilm)) << film;
        EXPECT_FALSE(world.StepUntil(isBehind, 30)) << film << " isn't missed by skipping pages";
        world.StepUntil(isBehind, 60);
        const int taps = isBehind() ? 0 : 2;  // the first one ends the skipping
        for (int i = 0; i < taps; ++i) show.engine.UiManager().OnPointerDown();
        EXPECT_TRUE(world.StepUntil(isBehind, 2)) << film;
        world.Step(0.01f);
        EXPECT_EQ(hasFilm(), goesOnAlone) << film;
        EXPECT_TRUE(world.StepUntil([&] { return !hasFilm(); }, 2'400)) << film;
    }
}

TEST_F(EffectTest, AFilmThatNobodyWaitsForOutlastsItsThreadButNotTheStory) {
    trial.chapters[0].dataList = {{"Start",
                                   "Command\tArg1\tArg3\tArg6\n*Start\nThread\t*Side\nWaitThread\t*Side\n"
                                   "Thread\t*Side\nWaitThread\t*Side\nWait\t\t\t60\n"
                                   "*Side\nMovie\thow_to_tap\tfalse\t1\nEndThread\n"}};
    for (const bool isLeft : {false, true}) {
        Performance show(trial);
        show.engine.StartGame();
        const auto hasFilm = [&] { return world.FindFirst<StoryFilm>() != nullptr; };
        EXPECT_TRUE(world.StepUntil(hasFilm));
        const AdvScenarioThread& thread = show.engine.ScenarioPlayer().MainThread();
        const auto isBehind = [&] { return thread.CurrentCommand() && thread.CurrentCommand()->Is("Wait"); };
        EXPECT_TRUE(world.StepUntil(isBehind, 180));
        world.Step(1 / 60.f);
        EXPECT_EQ(world.FindAll<StoryFilm>().size(), 1u) << "the second one took the place of the first";
        if (isLeft) show.engine.ClearOnEnd(), world.Step(1 / 60.f);
        else world.StepUntil([&] { return !hasFilm(); }, 2'400);
        EXPECT_FALSE(hasFilm());
    }
}

TEST_F(EffectTest, AFilmFillsTheScreenAlsoWhenThatIsTurned) {
    trial.chapters[0].dataList = {{"Start", "Command\tArg1\tArg2\tArg6\n*Start\n"
                                            "ZoomCamera\tSpriteCamera\t2\t0\nVideo\thow_to_tap\tSpriteCamera\n"}};
    Performance show(trial);
    show.engine.StartGame();
    ASSERT_TRUE(world.StepUntil([&] { return world.FindFirst<StoryFilm>() != nullptr; }));
    const Object& film = world.FindFirst<StoryFilm>()->GetObject();
    for (const Vec2 window : {Vec2(1080, 1920), Vec2(1920, 1080)}) {
        ui.SetWindow(window);
        world.Step(0.01f), world.Step(0.01f);
        const Box seen = show.engine.Cameras().CameraList()[0]->GetLetterBoxCamera().SeenIn(film);
        EXPECT_LT(glm::distance(seen.max, film.transform.Rect().max), 1);
    }
}

// A save is taken where a page begins, while effects of the one before may still run.
TEST_F(EffectTest, ALoadedPageLooksAsItDid) {
    AdvImportScenarios changed = trial;
    changed.chapters[0].dataList = {{"Start", "Command\n*Start\n"}};
    for (const char* label : {"Effects", "Screen"}) {
        struct Page {
            AdvSaveData save;
            std::string seen;
        };
        std::vector<Page> pages;
        Performance first(trial);
        first.engine.ScenarioPlayer().OnBeginCommand.Subscribe([&](const AdvCommand& command) {
            if (first.engine.Page().CurrentData()->GetCommand(0).get() == &command)
                pages.push_back({first.engine.SaveManager().CurrentAutoSaveData(), first.Seen()});
        });
        first.engine.StartGame(label);
        for (int frame = 0; frame < 20'000 && !first.engine.IsEndScenario(); ++frame) {
            first.rehearsal.Tap();
            if (frame % 120 == 0) first.engine.UiManager().IsInputTrig = true;
            world.Step(1 / 60.f);
        }
        ASSERT_GT(pages.size(), 10u);
        for (size_t i = 1; i + 1 < pages.size(); ++i) {  // on the last one somebody sways
            Performance loaded(trial);
            std::string seen;
            loaded.engine.ScenarioPlayer().OnBeginCommand.Subscribe([&](const AdvCommand&) {
                if (seen.empty()) seen = loaded.Seen();
            });
            loaded.engine.OpenLoadGame(pages[i].save);
            EXPECT_TRUE(world.StepUntil([&] { return !seen.empty(); }));
            EXPECT_TRUE(seen == pages[i].seen) << label << ' ' << i;

            Performance lost(changed);
            seen = lost.Seen();
            lost.engine.OpenLoadGame(pages[i].save);
            EXPECT_TRUE(world.StepUntil([&] { return lost.engine.IsEndScenario(); }));
            lost.engine.ClearOnEnd();
            EXPECT_TRUE(lost.Seen() == seen) << "something stays of a place that is gone: " << label << ' ' << i;
        }
    }
}

TEST_F(EffectTest, ImageEffectsComeSlowly) {
    Performance show(trial);
    show.engine.StartGame("Effects");
    std::set<const ImageEffectBase*> known;
    for (int frame = 0; frame < 6'000 && !show.engine.IsEndScenario(); ++frame) {
        show.rehearsal.Tap();
        if (frame % 240 == 239) show.engine.UiManager().OnPointerDown();
        world.Step(1 / 60.f);
        for (const auto& root : show.scene.Roots())
            for (const ImageEffectBase* effect : root->GetInChildren<ImageEffectBase>())
                if (!effect->IsCover() && !effect->Get<AdvAnimationPlayer>() && known.insert(effect).second)
                    EXPECT_LT(effect->strength, 0.2f) << "at " << frame;  // what a clip drives is there at once
    }
    EXPECT_FALSE(known.empty());
}

// A white shirt is no lamp.
TEST_F(EffectTest, OnlyWhatBelongsToThePlaceGlows) {
    Screen screen{{.width = 200, .height = 200, .headless = true, .drawsFine = true}};
    ui.SetWindow(screen.Size());
    const auto lightBeside = [&](const char* layer, const char* size) {
        Performance show(trial);
        BuildObject(Join("<Panel at='center' size='", size, "'/>"),
                    show.engine.GraphicManager().FindLayer(layer)->Root());
        world.Step(0.01f);
        const Image picture = screen.Capture();
        screen.Present();
        EXPECT_EQ(picture.At(100, 100)[1], 255);
        return int(picture.At(115, 100)[1]);
    };
    EXPECT_GT(lightBeside("place", "240 240"), 10);
    EXPECT_EQ(lightBeside("center", "2.4 2.4"), 0);  // artists stand in the world's units
}

TEST_F(EffectTest, AWipeThatStillComesDoesNotCoverALoadedPage) {
    Performance show(trial);
    AdvScreenEffects& screen = *show.engine.EffectManager().Screen();
    BinaryWriter writer;
    screen.OnWrite(writer);
    const std::string save = writer.Take();
    screen.Wipe().StartWipe({"Iris"}, 2);
    world.Step(1 / 60.f);
    BinaryReader reader(save);
    screen.OnRead(reader);
    EXPECT_FALSE(screen.Wipe().IsCovering());
}

TEST_F(EffectTest, AColourThatAClipTakesAwayDoesNotCoverALoadedPage) {
    trial.chapters[0].dataList = {
        {"Start", "Command\tArg1\tArg6\tWaitType\n*Start\nFadeIn\twhite\tBlink\tNoWait\nWait\t\t9\n"}};
    Performance show(trial), loaded(trial);
    show.engine.StartGame();
    world.StepUntil([] { return false; }, 20);
    BinaryWriter writer;
    show.engine.Cameras().OnWrite(writer);
    const std::string save = writer.Take();
    BinaryReader reader(save);
    loaded.engine.Cameras().OnRead(reader);
    const auto* cover = loaded.engine.Cameras().CameraList()[0]->GetCamera().Get<ColorFade>();
    ASSERT_TRUE(cover);
    EXPECT_FALSE(cover->IsEnabled());
}

TEST_F(EffectTest, AutoModeEndsWhatElseATapWouldEnd) {
    constexpr const char* sheet = "Command\tArg1\tArg5\tWaitType\tText\n*Start\n"
                                  "Shake\tCamera\tloop=0\tSkippable\n"
                                  "Shake\tGraphics\tloop=0\tPageWaitSkippable\n\t\t\t\tAn earthquake!\n";
    Performance show({{{"test", {}, {{"Start", sheet}}}}});
    show.engine.Config().ToggleAuto();
    show.engine.StartGame();
    EXPECT_TRUE(world.StepUntil([&] { return show.engine.IsEndScenario(); }, 1200));
    EXPECT_TRUE(world.FindAll<AdvTweenPlayer>(true).empty());
}

TEST_F(EffectTest, WhatSwaysWithoutEndGoesOnAfterALoad) {
    Performance saved(trial), loaded(trial);
    const AdvAnimationData& sway = *saved.engine.GraphicManager().Settings().Animation().FindData("Sway");
    AdvTweenPlayer::Play(*saved.engine.GraphicManager().Root(), {"MoveTo", "x=30 y=30 z=30 time=1", "", "pingPong=0"});
    for (const char* newer : {"x=0 time=0", "z=0 delay=9"})
        AdvTweenPlayer::Play(*saved.engine.GraphicManager().Root(), {"MoveTo", newer, "", ""});
    AdvAnimationPlayer::Play(saved.engine.Cameras().CameraList()[0]->GetObject(), sway).EnableSave = true;
    BinaryWriter writer;
    saved.engine.EffectManager().Screen()->OnWrite(writer);
    const std::string save = writer.Take();
    BinaryReader reader(save);
    loaded.engine.EffectManager().Screen()->OnRead(reader);
    world.Step(0.5f);
    const Vec3 place = loaded.engine.GraphicManager().Root()->transform.LocalPosition();
    EXPECT_TRUE(place.x == 0 && place.y != 0 && place.z == 0);
    EXPECT_TRUE(loaded.engine.Cameras().CameraList()[0]->Get<AdvAnimationPlayer>());
    AdvMovement::SkipRestored();  // as SkipEffect does with loops
    EXPECT_FALSE(loaded.engine.Cameras().CameraList()[0]->Get<AdvAnimationPlayer>());
}

TEST_F(EffectTest, WhatSwaysWithoutEndCanStillBeEndedAfterALoad) {
    trial.chapters[0].dataList = {{"Start",
                                   "Command\tArg1\tArg2\tArg3\tArg5\tWaitType\tText\n*Start\nSprite\tstar\n"
                                   "Tween\tthings\tColorTo\talpha=0.5 time=0\n"
                                   "Shake\tstar\t\t\tloop=0\tNoWait\nShake\tGraphics\t\t\tloop=0\tPageWaitSkippable\n"
                                   "Jump\t*Next\n*Next\n\t\t\t\t\t\tHere.\nSkipEffect\tAll\ttrue\n"}};
    Performance first(trial), loaded(trial);
    const auto isReading = [](Performance& show) { return show.engine.Page().Text() == "Here."; };
    first.engine.StartGame();
    ASSERT_TRUE(world.StepUntil([&] { return isReading(first); }));
    loaded.engine.OpenLoadGame(first.engine.SaveManager().CurrentAutoSaveData());
    ASSERT_TRUE(world.StepUntil([&] { return isReading(loaded); }));
    const Object& star = loaded.engine.GraphicManager().FindObject("star")->GetObject();
    EXPECT_FALSE(loaded.engine.GraphicManager().Root()->Get<AdvTweenPlayer>()) << "a tap would have ended it";
    EXPECT_TRUE(star.Get<AdvTweenPlayer>());
    EXPECT_EQ(star.Get<AdvEffectColor>()->MulColor().a, 0.5f) << "as its layer";
    EXPECT_TRUE(loaded.ReadOn(Way::Patient));
    EXPECT_FALSE(star.Get<AdvTweenPlayer>());
}

TEST_F(EffectTest, WhatPulsesDoesNotDoSoTwiceWhenItsRowRunsAgainAfterALoad) {
    Performance show(trial);
    Object &saved = BuildObject("<Panel/>", show.scene), &loaded = BuildObject("<Panel/>", show.scene);
    const AdvTweenData pulse("PunchScale", "x=0.1 y=0.1", "", "loop=0");
    AdvTweenPlayer::Play(saved, pulse);
    BinaryWriter writer;
    AdvTweenPlayer::WriteSaveDataAll(saved, writer);
    BinaryReader reader(writer.Bytes());
    AdvTweenPlayer::ReadSaveDataAll(loaded, reader);
    EXPECT_EQ(loaded.GetInChildren<AdvTweenPlayer>().size(), 1u);
    AdvTweenPlayer::Play(loaded, pulse);
    EXPECT_EQ(loaded.GetInChildren<AdvTweenPlayer>().size(), 1u);
}

// What a tween says, and where it leaves a picture that stood at 10 10, two thirds of the way and in the end.
TEST_F(EffectTest, TweensGoWhereTheyAreTold) {
    struct Case {
        AdvTweenData data;
        Vec2 later, end;
    };
    const Case cases[] = {
        {{"MoveTo", "x=70 time=1", "linear", ""}, {50, 10}, {70, 10}},
        {{"MoveTo", "x=70 speed=60", "linear", ""}, {50, 10}, {70, 10}},
        {{"MoveAdd", "y=-30 time=1", "linear", ""}, {10, -10}, {10, -20}},
        {{"MoveFrom", "x=40 time=1", "linear", ""}, {20, 10}, {10, 10}},
        {{"MoveTo", "x=70 time=1 delay=1", "linear", ""}, {10, 10}, {70, 10}},
        {{"MoveTo", "x=70 time=0.5", "linear", "pingPong=2"}, {50, 10}, {10, 10}},
        {{"MoveTo", "x=70 time=0", "", ""}, {70, 10}, {70, 10}},
        {{"ShakePosition", "x=30 time=0.5", "", ""}, {10, 10}, {10, 10}},
    };
    Performance show(trial);
    for (const Case& each : cases) {
        Object& picture = BuildObject("<Canvas><Object size='1 1'/></Canvas>", show.scene).Children()[0]->AddChild("Picture");
        picture.transform.SetLocalPosition({10, 10, 0});
        int ended = 0;
        AdvTweenPlayer::Play(picture, each.data, [&] { ++ended; });
        for (int i = 0; i < 20; ++i) world.Step(1 / 30.f);
        EXPECT_LT(glm::distance(Vec2(picture.transform.LocalPosition()), each.later), 0.1f);
        for (int i = 0; i < 45; ++i) world.Step(1 / 30.f);
        EXPECT_LT(glm::distance(Vec2(picture.transform.LocalPosition()), each.end), 0.1f);
        EXPECT_EQ(ended, 1);
    }
    const AdvTweenData blue("ColorTo", "r=1 color=blue g=1 alpha=0.5", "", "");
    for (const int part : {0, 1, 2, 3}) EXPECT_EQ(blue.Part(part), Vec4(0, 0, 1, 0.5f)[part]) << part;
    for (const AdvTweenData& wrong : {AdvTweenData("Move", "x=1", "", ""), AdvTweenData("MoveTo", "x=1 y", "", ""),
                                      AdvTweenData("MoveTo", "x=one", "", ""), AdvTweenData("MoveTo", "x=1 x=2", "", ""),
                                      AdvTweenData("MoveTo", "x=1", "fast", ""), AdvTweenData("MoveTo", "x=1", "", "loop")})
        EXPECT_FALSE(wrong.ErrorMessage().empty());
}

// The end is that of a story in which the older one was over.
TEST_F(EffectTest, ARowTakesOverFromOneThatStillRuns) {
    for (const std::string rows : {
             "FadeOut\tblack\nFadeIn\tblack\t\t1\t%\nFadeOut\tblack\t\t0.2\n",
             "FadeOut\tblack\t\t1\t%\nFadeIn\tblack\t\t0.2\n",
             "FadeOut\tblack\nFadeIn\tblack\t\tBlink\t%\nFadeOut\tblack\t\t0.2\n",
             "FadeOut\tblack\nFadeIn\tblack\t\t1\t%\nFadeOut\tblack\t\tBlink\n",
             "ImageEffect\tSpriteCamera\tSepia\nImageEffectOff\tSpriteCamera\tSepia\t1\t%\nImageEffect\tSpriteCamera\tSepia\t0.2\n",
             "ExImageEffect\tBlur\nExImageEffectOff\t\t\t1\t%\nExImageEffectOff\t\t\t0.2\n",
             "ExImageEffect\tBlur\nExImageEffectOff\t\t\t1\t%\nExImageEffect\tSepia\t\t0.2\n",
             "ZoomCamera\tSpriteCamera\t2\t0\nZoomCamera\tSpriteCamera\t2\t1\t%\t90\t90\nZoomCamera\tSpriteCamera\t3\t0.2\n",
             "Particle\train\nParticleOff\train\tStopEmitting\nWaitFadeObjects\tAllSpriteObjects\n",
             "Sprite\tstar\nTween\tstar\tColorTo\t\t%\tr=0 a=0 time=2\nTween\tstar\tColorTo\t\t\talpha=1 time=0.2\n",
             "Sprite\tstar\nTween\tstar\tMoveTo\t\t%\tx=9 y=9 delay=1\nTween\tstar\tMoveAdd\t\t\tx=9 time=0.2\n",
             "Sprite\tstar\nTween\tstar\tMoveTo\t\t%\tx=9 y=9 time=2\nSprite\tstar\t\t\t\t\t5\n",
             "Sprite\tstar\nTween\tstar\tMoveTo\t\t%\ty=9 time=2\nPlayAnimation\tstar\tHop\n",
             "Sprite\tstar\nPlayAnimation\tstar\tHop\t\t%\nChangeLayer\tstar\tResetLocal\t\t\tfront\n",
         }) {
        std::string ends[2];
        for (const std::string waitType : {"", "NoWait"}) {
            std::string sheet = "Command\tArg1\tArg2\tArg6\tWaitType\tArg3\tArg4\n*Start\n" + rows + "Wait\t\t\t2\n";
            if (const size_t at = sheet.find('%'); at != sheet.npos) sheet.replace(at, 1, waitType);
            trial.chapters[0].dataList = {{"Start", sheet}};
            ends[waitType.empty()] = Read(trial, "Start", Way::Patient);
        }
        EXPECT_TRUE(ends[0] == ends[1]) << rows;
    }
}

TEST_F(EffectTest, ARowThatRunsAgainGoesOnFromWhereItIs) {
    trial.chapters[0].dataList = {{"Start", "Command\tArg1\tArg2\tArg3\tArg5\tArg6\n*Start\nSprite\tstar\n*Again\n"
                                            "Tween\tstar\tMoveTo\tx=100 time=1\tpingPong=0\nWait\t\t\t\t\t0.6\nJump\t*Again\n"}};
    Performance show(trial);
    show.engine.StartGame();
    ASSERT_TRUE(world.StepUntil([&] { return show.engine.GraphicManager().FindObject("star") != nullptr; }));
    const Transform& star = show.engine.GraphicManager().FindObject("star")->GetObject().transform;
    for (int frame = 0; frame < 120; ++frame) {
        const float before = star.LocalPosition().x;
        world.Step(1 / 60.f);
        EXPECT_NEAR(star.LocalPosition().x, before, 5) << frame;
    }
}

TEST_F(EffectTest, WhatIsSentAwayTakesNothingElseAlong) {
    const char* rows =
        "Command\tArg1\tArg2\tArg3\tArg6\n*Start\n"
        "Sprite\tstar\nParticle\train\nSpriteOff\tAllSpriteObjects\n"
        "Sprite\theart\nSpriteOff\theart\nSprite\theart\nParticle\tpetals\t\tthings,heart\n"
        "FadeOut\tnavy\tSpriteCamera\tclouds\nImageEffectOff\tSpriteCamera\tAll\n"
        "FadeOut\tnavy\nImageEffect\tSpriteCamera\tSepia\nImageEffectOff\tSpriteCamera\tAll\n"
        "Wait\t\t\t\t1\n";
    trial.chapters[0].dataList = {{"Start", rows}};
    Performance show(trial);
    show.engine.StartGame();
    EXPECT_TRUE(world.StepUntil([&] { return show.engine.IsEndScenario(); }));
    EXPECT_FALSE(show.engine.GraphicManager().FindObject("star"));
    EXPECT_TRUE(show.engine.GraphicManager().FindObject("rain"));
    EXPECT_TRUE(show.engine.GraphicManager().FindObject("petals")) << "they fly below the heart that stays";
    const CameraRoot* camera = show.engine.Cameras().FindCameraRoot("SpriteCamera");
    const auto effects = camera->GetObject().GetInChildren<ImageEffectBase>(true);
    ASSERT_EQ(effects.size(), 1u);
    EXPECT_TRUE(dynamic_cast<ColorFade*>(effects[0])) << "a colour covers all until FadeIn";
}

TEST_F(EffectTest, WhoIsShakenOnTheWayArrivesAllTheSame) {
    Performance show(trial);
    const auto shake = [](Object& picture, const char* loop = "") {
        AdvTweenPlayer::Play(picture, {"ShakePosition", "x=30 time=1", "", loop});
    };
    for (const AdvTweenData& way : {AdvTweenData("MoveAdd", "x=100 time=0.5", "", ""),
                                    AdvTweenData("MoveTo", "x=100 time=0.5 islocal=false", "", "")})
        for (const bool isShakenFirst : {true, false}) {
            const auto move = [&](Object& picture) { AdvTweenPlayer::Play(picture, way); };
            Object& picture = BuildObject("<Panel/>", show.scene);
            const auto place = [&picture] { return picture.transform.LocalPosition().x * 100; };
            float drawn = 0, widest = 0;
            world.At(Phase::Draw, &picture, [&] { drawn = place(); });
            const auto step = [&](int frames) {
                for (; frames > 0; --frames) world.Step(1 / 60.f), widest = std::max(widest, std::abs(drawn - place()));
            };
            isShakenFirst ? shake(picture) : move(picture);
            step(5);
            widest = 0;
            isShakenFirst ? move(picture) : shake(picture);
            step(20);
            EXPECT_GT(widest, 5) << "seen on the way";
            step(70);
            EXPECT_FALSE(picture.Get<AdvTweenPlayer>());
            EXPECT_NEAR(place(), 100, 0.1f);
            picture.DestroyNow();
        }

    // Who is placed elsewhere meanwhile stays there.
    Object& placed = BuildObject("<Panel/>", show.scene);
    shake(placed);
    world.Step(1 / 60.f);
    placed.transform.SetLocalPosition({3, 0, 0});
    for (int i = 0; i < 90; ++i) world.Step(1 / 60.f);
    EXPECT_FLOAT_EQ(placed.transform.LocalPosition().x, 3);

    // And who stands at the edge of a window that is turned.
    Object& window = BuildObject("<Object size='10 10'><Panel at='right'/></Object>", show.scene);
    const Transform& edge = window.Children()[0]->transform;
    shake(*window.Children()[0]);
    world.At(Phase::Layout, &window, [&] { window.transform.SetSize({20, 10}); });
    for (int i = 0; i < 90; ++i) world.Step(1 / 60.f);
    EXPECT_NEAR(edge.AnchoredPosition().x, 0, 0.001f);

    // A save keeps where the way ends, also one that never does.
    Object& picture = BuildObject("<Panel/>", show.scene);
    AdvTweenPlayer::Play(picture, {"MoveTo", "x=100", "", "pingPong=0"});
    for (int i = 0; i < 20; ++i) world.Step(1 / 60.f);
    shake(picture, "loop=0");
    world.Step(1 / 60.f);
    const EndValues end(picture);
    EXPECT_EQ(picture.transform.LocalPosition().x, 0);
}

// Whoever waits for an effect goes on when it is skipped, replaced by another one, or when its picture leaves.
TEST_F(EffectTest, EveryWayOutIsTold) {
    Performance show(trial);
    int ended = 0;
    const auto end = [&] { ++ended; };
    Object& picture = BuildObject("<Panel/>", show.scene);
    AdvTweenPlayer::Play(picture, {"MoveTo", "x=70", "", "loop=0"}, end)->SkipToEnd();
    EXPECT_EQ(ended, 1);
    AdvTweenPlayer::Play(picture, {"ShakePosition", "x=70", "", ""}, end);
    AdvTweenPlayer::Play(picture, {"ShakePosition", "x=7", "", ""}, end);
    EXPECT_EQ(ended, 2);
    bool hasHopped = false;  // which moves it in several ways
    const AdvAnimationData& hop = *show.engine.GraphicManager().Settings().Animation().FindData("Hop");
    AdvAnimationPlayer::Play(picture, hop, [&] { hasHopped = true; });
    AdvMovement::Place(picture, Vec3(0), Vec3(0), Vec3(1));
    EXPECT_TRUE(hasHopped);
    auto& blur = picture.Add<Blur>();
    blur.FadeTo(0, 1, Clock::Game, end);
    blur.FadeTo(1, 1, Clock::Game, end);
    EXPECT_EQ(ended, 3);
    picture.DestroyNow();
    EXPECT_EQ(ended, 5);

    AdvScreenEffects& screen = *show.engine.EffectManager().Screen();
    screen.Wipe().StartWipe({"Iris"}, 1, end);
    screen.Wipe().StartWipe({"Time"}, 1, end);
    screen.Wipe().StopWipe(1, 1, end);
    screen.Wipe().StopWipe(1, 1, end);
    screen.PlaceName().StartAnimation("Here", 1, end);
    screen.PlaceName().StartAnimation("There", 1, end);
    screen.Glass().StartImageEffect({.name = "Blur"}, 1, end);
    screen.Glass().StartImageEffect({.name = "Sepia"}, 1, end);
    screen.Glass().StopImageEffect(1, end);
    EXPECT_TRUE(world.StepUntil([&] { return ended == 14; })) << ended;
}

}  // namespace
