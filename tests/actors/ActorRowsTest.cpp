// The trial chapter's page of artists, drawn faces and films.
#include <gmock/gmock.h>

#include "engine/core/Assets.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "engine/ui/Ui.h"
#include "game/characters/Wardrobe.h"
#include "game/story/actors/AdvGraphicObjectCustom.h"
#include "game/story/actors/AvatarImage.h"
#include "game/story/actors/DicingImage.h"
#include "game/story/actors/EyeBlinkBase.h"
#include "game/story/actors/LipSynch2d.h"
#include "game/story/stage/effects/AdvAnimationPlayer.h"
#include "game/story/workshop/StoryImporter.h"
#include "tests/story/Performance.h"

using namespace game;
using testing::Contains;
using testing::IsSupersetOf;

namespace {

constexpr const char* trial = SOURCE_DIR "/tests/story/trial/";

class ActorRowsTest : public testing::Test {
  protected:
    ActorRowsTest() {
        SetAssetReader([](std::string_view path) { return path.starts_with("drawn/") ? ReadFile(trial + std::string(path)) : std::nullopt; });
        ui.SetWindow({1080, 1920});
    }
    ~ActorRowsTest() { SetAssetReader({}); }

    static void Steps(int frames) {
        for (int i = 0; i < frames; ++i) Workers::Finish(), World::Current().Step(1 / 60.f);
    }
    // Reads on until a line begins so.
    static bool ReadTo(Performance& show, std::string_view line) {
        for (int i = 0; i < 3000 && !show.engine.IsEndScenario(); ++i) {
            if (show.engine.Page().Text().starts_with(line) && show.engine.Page().Status() == AdvPageStatus::WaitInputBrPage)
                return Steps(30), true;
            if (!show.engine.Page().Text().starts_with(line)) show.rehearsal.Tap();
            Steps(1);
        }
        return false;
    }
    static AdvGraphicObjectCharacter* Artist(Performance& show, const char* name) {
        AdvGraphicObject* object = show.engine.GraphicManager().FindObject(name);
        auto* custom = object ? dynamic_cast<AdvGraphicObjectCustom*>(object->TargetObject()) : nullptr;
        return custom ? custom->Character() : nullptr;
    }
    static std::string Record(Performance& show, const char* name) {
        BinaryWriter writer;
        if (auto* artist = Artist(show, name)) artist->Write(writer);
        return writer.Take();
    }

    World world;
    Ui ui{world};
    StoryImporter importer;
    const AdvImportScenarios scenarios = (importer.windows.push_back("Phone"), importer.Import(trial));
};

}  // namespace

TEST_F(ActorRowsTest, ArtistsDoWhatTheirRowsSayAndComeBackWithASave) {
    EXPECT_THAT(importer.Mistakes(), testing::IsEmpty());
    Performance show(scenarios);
    show.engine.StartGame("Actors");
    ASSERT_TRUE(ReadTo(show, "She looks at him"));
    ASSERT_TRUE(Artist(show, "Koharu"));
    EXPECT_EQ(Artist(show, "Koharu")->View().Motion()->Playing(), "wave");
    ASSERT_TRUE(ReadTo(show, "The camera is near"));
    const std::string koharu = Record(show, "Koharu"), towa = Record(show, "Towa");
    EXPECT_THAT(koharu, testing::HasSubstr("shy"));

    Performance loaded(scenarios);
    loaded.engine.OpenLoadGame(show.engine.SaveManager().CurrentAutoSaveData());
    world.StepUntil([&] { return loaded.engine.ScenarioPlayer().MainThread().IsPlaying(); });
    ASSERT_TRUE(ReadTo(loaded, "The camera is near"));
    EXPECT_EQ(Record(loaded, "Koharu"), koharu);
    EXPECT_EQ(Record(loaded, "Towa"), towa);

    ASSERT_TRUE(ReadTo(show, "Alone"));
    EXPECT_FALSE(Artist(show, "Towa"));
    ASSERT_TRUE(ReadTo(show, "Is that still her"));
    BinaryWriter writer;
    show.engine.GraphicManager().FindObject("Koharu")->TargetObject()->Write(writer);
    EXPECT_THAT(writer.Take(), testing::HasSubstr("\4hips")) << "she stands otherwise behind another name, too";
    ASSERT_TRUE(ReadTo(show, "A film"));
    for (const char* other : {"Mouse", "Cat", "Film"})
        EXPECT_TRUE(show.engine.GraphicManager().FindObject(other)) << other;
    const AdvGraphicObject* mouse = show.engine.GraphicManager().FindObject("Mouse");
    EXPECT_EQ(mouse->RenderObject()->GetObject().transform.Size(), Vec2(192)) << "its own size, not the layer's";
}

TEST_F(ActorRowsTest, AnotherDressLeavesHerAsSheIs) {
    const AdvImportScenarios episode = Episode(scenarios,
                                               "Command\tArg1\tArg2\tArg3\tArg6\tAnim1\tFace\tEye\tCam1\tText\n*Start\n"
                                               "Character\tTowa\t\tright\nCharacter\tKoharu\t\tleft\t\t\tshy\tdown\t1\n"
                                               "ExCharacterMaterial\tKoharu\t1\n\t\t\t\t\t\t\t\t\tWho\n"
                                               "\tKoharu\tidol\t\t0.2\thips\t\t\t\tChanged\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "Who"));
    Steps(90);
    const auto heads = [&] {
        return std::vector{Artist(show, "Koharu")->View().See("Head").place.x, Artist(show, "Towa")->View().See("Head").place.x};
    };
    const auto eyesDown = [&] {
        const Face& face = *Face::Below(Artist(show, "Koharu")->GetObject());
        return face.FaceMesh()->Weight(face.LookD());
    };
    const float down = eyesDown();
    EXPECT_GT(down, 0);
    std::string record = Record(show, "Koharu");
    record.resize(record.size() - 2);  // but for her gesture
    std::vector<float> before = heads();
    int changes = 0;
    Artist(show, "Koharu")->View().Replaced.Subscribe([&](const SpritePtr&) { ++changes; });
    show.rehearsal.Tap();
    for (int frame = 0; frame < 60; ++frame) {
        if (frame >= 30) Workers::Finish();  // the new model comes late
        world.Step(1 / 60.f);
        EXPECT_EQ(show.engine.GraphicManager().FindObject("Koharu")->EffectColor().FadeAlpha(), 1);
        constexpr float breath = 3;  // pixels
        ASSERT_THAT(heads(), testing::Pointwise(testing::FloatNear(breath), std::exchange(before, heads())))
            << "frame " << frame;
    }
    EXPECT_EQ(changes, 1);
    EXPECT_THAT(Record(show, "Koharu"), testing::StartsWith(record));
    EXPECT_NEAR(eyesDown(), down, 1);
    EXPECT_EQ(Artist(show, "Koharu")->View().Motion()->Playing(), "hips");

    // Both dresses are at hand when the page is loaded.
    Performance loaded(episode);
    loaded.engine.StartGame();
    ASSERT_TRUE(ReadTo(loaded, "Who"));
    loaded.engine.OpenLoadGame(show.engine.SaveManager().CurrentAutoSaveData());
    ASSERT_TRUE(world.StepUntil([&] { return Workers::Finish(), loaded.engine.Page().Text() == "Changed"; }));
    EXPECT_FALSE(Artist(loaded, "Koharu")->View().Get<CanvasCrossFadeRawImage>()) << "nobody has seen the old one";
}

TEST_F(ActorRowsTest, ACutShowsHerInTheNewDressAtOnce) {
    const Task<ModelPtr> dress = Model::Load(Wardrobe::ForStory("koharu_idol"));
    world.StepUntil([&] { return Workers::Finish(), dress.IsDone(); });
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg2\tArg6\tCam1\tCam2\tText\n*Start\nCharacter\tKoharu\n\t\t\t\t\t\tWho\n"
                "\tKoharu\tidol\t9\t0\t0\tChanged\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "Who"));
    bool isChanged = false;
    Artist(show, "Koharu")->View().Replaced.Subscribe([&](const SpritePtr&) { isChanged = true; });
    ASSERT_TRUE(ReadTo(show, "Changed"));
    EXPECT_TRUE(isChanged);
    EXPECT_FALSE(show.engine.GraphicManager().IsFading("Koharu")) << "she would still be seen from afar, too";
}

TEST_F(ActorRowsTest, AMaskHidesEveryPieceOfWhoIsPutTogether) {
    const AdvImportScenarios episode =
        Episode(scenarios, "Command\tArg1\tArg2\tArg6\n*Start\nCharacter\tCat\t\t0\nRuleFadeIn\tCat\tcurtain\t1\n");
    Performance show(episode);
    show.engine.StartGame();
    world.StepUntil([&] { return show.engine.GraphicManager().FindObject("Cat") != nullptr; });
    Steps(2);
    const auto pieces = show.engine.GraphicManager().FindObject("Cat")->GetObject().GetInChildren<Picture>();
    EXPECT_EQ(pieces.size(), 3u);
    for (const Picture* piece : pieces) EXPECT_TRUE(piece->Get<MaterialModifier>());
}

TEST_F(ActorRowsTest, WhoHasWalkedOutMayWalkInAgain) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg3\tAnim1\tText\n*Start\nCharacter\tTowa\tright\n\t\t\t\tHere\n"
                "Character\tTowa\t\twalk_out\n\t\t\t\tGone\nChangeLayer\tTowa\tleft\n\t\t\t\tStill gone\n"
                "Character\tTowa\t\twalk_in\n\t\t\t\tBack\n");
    Performance show(episode);
    show.engine.StartGame();
    const auto aside = [&] { return Artist(show, "Towa")->View().See("Head").place.x; };
    ASSERT_TRUE(ReadTo(show, "Here"));
    const float before = aside();
    ASSERT_TRUE(ReadTo(show, "Gone"));
    EXPECT_GT(aside(), before) << "out on her own side";
    Steps(90);
    EXPECT_EQ(Artist(show, "Towa")->View().Alpha(), 0);

    ASSERT_TRUE(ReadTo(show, "Still gone"));
    EXPECT_TRUE(show.scene.container.Get<ActorStage>().Actors().empty()) << "nobody makes room, on whatever layer";
    Performance loaded(episode);
    loaded.engine.OpenLoadGame(show.engine.SaveManager().CurrentAutoSaveData());
    world.StepUntil([&] { return loaded.engine.ScenarioPlayer().MainThread().IsPlaying(); });
    ASSERT_TRUE(ReadTo(loaded, "Still gone"));
    EXPECT_EQ(Artist(loaded, "Towa")->View().Alpha(), 0) << "nor does a save bring back who has left";

    ASSERT_TRUE(ReadTo(show, "Back"));
    Steps(90);
    EXPECT_EQ(Artist(show, "Towa")->View().Alpha(), 1);
}

TEST_F(ActorRowsTest, WhatARowKeepsGoesOnAfterALoad) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tAnim1\tText\n*Start\n\tKoharu\tdance\tSo\nCharacter\tKoharu\n\tKoharu\tkeep\tOne\n"
                "\tKoharu\tkeep\tTwo\n\tKoharu\t\tThree\n\tKoharu\tkeep\tFour\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "So"));
    Steps(90);
    for (const auto& [line, does] : {std::pair("One", "dance"), {"Two", "dance"}, {"Three", ""}, {"Four", ""}}) {
        ASSERT_TRUE(ReadTo(show, line));
        Steps(90);
        EXPECT_EQ(Artist(show, "Koharu")->View().Motion()->Playing(), does) << line;
        AdvSaveData save = show.engine.SaveManager().CurrentAutoSaveData();
        for (const char* how : {"loaded", "loaded again"}) {
            Performance loaded(episode);
            loaded.engine.OpenLoadGame(save);
            ASSERT_TRUE(ReadTo(loaded, line));
            Steps(90);
            EXPECT_EQ(Artist(loaded, "Koharu")->View().Motion()->Playing(), does) << line << ", " << how;
            save = loaded.engine.SaveManager().CurrentAutoSaveData();
        }
    }
}

TEST_F(ActorRowsTest, WhoIsStillLoadingDoesWhatAnEarlierRowSaid) {
    const AdvImportScenarios episode = Episode(
        scenarios, "Command\tArg1\tAnim1\tFace\tText\n*Start\nCharacter\tKoharu\tdance\n\tKoharu\t\tsmile\tHello.\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "Hello."));
    EXPECT_EQ(Artist(show, "Koharu")->View().Motion()->Playing(), "dance");
}

TEST_F(ActorRowsTest, WhoSkipsSeesTheLastOfHerFacesInTheEnd) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg6\tFace\tDelay\n*Start\nCharacter\tKoharu\t\tsmile\t0.5\nWait\t\t1\n"
                "Character\tKoharu\t\tangry\t0.1\nWait\t\t9\n");
    Performance show(episode);
    show.engine.StartGame();
    EXPECT_TRUE(show.ReadOn(Way::Skipping));
    Steps(60);
    EXPECT_THAT(Record(show, "Koharu"), testing::HasSubstr("angry"));
}

TEST_F(ActorRowsTest, ALoadedPageBeginsWithEverybodyInPlace) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg3\tEye\tCam1\tText\n*Start\nBg\tbus_sunset\n\t\t\t\t\tNobody\n"
                "Character\tKoharu\tleft\tTowa\nCharacter\tTowa\tright\tKoharu\n\t\t\t\t\tHere\n"
                "\t\t\t\t\tStill here\n\tTowa\t\t\t0\tNear\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "Nobody"));
    const AdvSaveData empty = show.engine.SaveManager().CurrentAutoSaveData();
    ASSERT_TRUE(ReadTo(show, "Still here"));
    const AdvSaveData save = show.engine.SaveManager().CurrentAutoSaveData();
    const auto heads = [&] {
        std::vector<float> places;
        for (const char* name : {"Koharu", "Towa"})
            for (const float ahead : {0.f, -0.3f})  // before her: she has turned to the other one, too
                places.push_back(Artist(show, name)->View().See("Head", {0, 0, ahead}).place.x);
        return places;
    };
    Steps(90);  // until both stand still, whichever model came last
    const std::vector<float> before = heads();
    ASSERT_TRUE(ReadTo(show, "Near"));
    show.engine.OpenLoadGame(save);
    ASSERT_TRUE(world.StepUntil([&] { return Workers::Finish(), show.engine.Page().Text() == "Still here"; }));
    constexpr float breath = 8;  // pixels
    EXPECT_THAT(heads(), testing::Pointwise(testing::FloatNear(breath), before));
    ASSERT_TRUE(ReadTo(show, "Near"));
    show.engine.OpenLoadGame(empty);
    ASSERT_TRUE(world.StepUntil([&] { return Workers::Finish(), show.engine.Page().Text() == "Nobody"; }));
    EXPECT_EQ(show.scene.container.Get<StageGlance>(), StageGlance()) << "the place is seen whole";
}

// Also when she has come in the same moment.
TEST_F(ActorRowsTest, AMosaicHidesTheFaceAndGoesWithIt) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg2\tArg3\tArg4\tText\n*Start\nCharacter\tKoharu\t\tleft\n"
                "Character\tTowa\t\tright\nExImageEffect\tMosaic\tKoharu\t300,300\n\t\t\t\t\tWho\n"
                "Character\tKoharu\t\t\t-100\n\t\t\t\t\tMoved\n");
    Performance show(episode);
    show.engine.StartGame();
    for (const char* line : {"Who", "Moved"}) {
        ASSERT_TRUE(ReadTo(show, line));
        const Vec2 hidden = show.engine.EffectManager().Screen()->Glass().Shown().position;
        const AdvGraphicObject& koharu = *show.engine.GraphicManager().FindObject("Koharu");
        const CameraRoot& camera = *show.engine.Cameras().CameraList()[0];
        const Vec2 face = camera.GetCamera().ToPixels(koharu.RenderObject()->Middle()) / ui.WindowSize();
        EXPECT_LT(glm::distance(hidden, face), 0.01f) << line;
    }
}

TEST_F(ActorRowsTest, WhoIsTappedIsTakenThoughTheirPicturesOverlap) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg3\tArg4\tArg5\n*Start\nCharacter\tKoharu\tleft\n"
                "Character\tTowa\tright\nCharacter\tCat\tcenter\t\t400\nSprite\tmemories\n"
                "SelectionClick\t*Start\t\tKoharu\nSelectionClick\t*Start\t\tTowa\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(world.StepUntil([&] { return Workers::Finish(), show.engine.SelectionManager().IsWaitInput(); }));
    world.StepUntil([] { return false; }, 30, 1);  // the memories are over
    const Camera& camera = show.engine.Cameras().CameraList()[0]->GetCamera();
    const auto picture = [&](const char* name) {
        return show.engine.GraphicManager().FindObject(name)->RenderObject();
    };
    for (const auto& [name, other] : {std::pair("Koharu", "Towa"), {"Towa", "Koharu"}}) {
        const Vec3 arm = glm::mix(picture(name)->Middle(), picture(other)->Middle(), 0.45f);
        const Control* taken =
            ui.FindClickTarget(camera.ToPixels(arm) * ui.WindowSize());  // without a screen: its share
        EXPECT_EQ(taken ? &taken->GetObject() : nullptr, &picture(name)->GetObject()) << name;
    }
}

TEST_F(ActorRowsTest, ADrawnArtistMovesAsTheSheetSaysOfThePattern) {
    Performance show(scenarios);
    show.engine.StartGame("Actors");
    const auto isMoving = [&] {
        const AdvGraphicObject* mouse = show.engine.GraphicManager().FindObject("Mouse");
        return mouse && mouse->TargetObject()->Get<AdvAnimationPlayer>();
    };
    ASSERT_TRUE(ReadTo(show, "It blinks"));
    EXPECT_FALSE(isMoving());
    ASSERT_TRUE(ReadTo(show, "It is surprised"));
    EXPECT_TRUE(isMoving());
}

TEST_F(ActorRowsTest, APatternWithoutBlinksKeepsItsEyes) {
    const AdvImportScenarios episode =
        Episode(scenarios, "Command\tArg1\tArg2\tText\n*Start\n\tCat\t\tAwake\n\tCat\tasleep\tAsleep\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "Awake"));
    ASSERT_TRUE(ReadTo(show, "Asleep"));
    const auto* cat = show.engine.GraphicManager().FindObject("Cat")->TargetObject()->Get<AvatarImage>();
    EXPECT_THAT(cat->GetAvatarData()->MakeSpriteList(cat->Pattern()), Contains("eye1_shut"));
}

// The mouth alone differs: the rest of both patterns is the same place in the atlas.
TEST_F(ActorRowsTest, PatternsDissolveSquareBySquare) {
    const AdvImportScenarios episode =
        Episode(scenarios,
                "Command\tArg1\tArg2\tArg6\tText\n*Start\nCharacter\tMouse\n\t\t\t\tCalm\n"
                "Character\tMouse\tsurprised\t9\n\t\t\t\tSurprised\n");
    Performance show(episode);
    show.engine.StartGame();
    ASSERT_TRUE(ReadTo(show, "Surprised"));
    AdvGraphicObject& graphic = *show.engine.GraphicManager().FindObject("Mouse");
    const Object& mouse = graphic.TargetObject()->GetObject();
    Mesh mesh;
    mesh.AddQuad({}, {}, {});
    ASSERT_TRUE(mouse.Get<MeshModifier>());
    mouse.Get<MeshModifier>()->ModifyMesh(mesh, *mouse.Get<Graphic>());
    EXPECT_EQ(mesh.vertices.size(), 36u * 4);
    EXPECT_EQ(std::ranges::count_if(mesh.vertices, [](const Vertex& at) { return at.uv != at.uv2; }), 4 * 4);
    graphic.SkipFade();
    EXPECT_FALSE(graphic.IsFading() || mouse.Get<MeshModifier>());
}

// Whatever draws the face.
TEST_F(ActorRowsTest, DrawnFacesBlinkAndSpeakAndComeToRest) {
    Scene& scene = world.CreateScene("Faces");
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    const StringGrid blink("EyeBlink.tsv", StringGridType::Tsv, ReadFile(trial + std::string("EyeBlink.tsv")).value());
    const StringGrid speech("LipSynch.tsv", StringGridType::Tsv, ReadFile(trial + std::string("LipSynch.tsv")).value());
    const AdvEyeBlinkData eyes("quick", blink.Rows()[1]);
    const AdvLipSynchData lips("quick", speech.Rows()[1]);
    auto& mouse = *BuildObject("<DicingImage add='EyeBlinkBase LipSynch2d'/>", scene).Get<DicingImage>();
    auto& cat = *BuildObject("<AvatarImage add='EyeBlinkBase LipSynch2d'/>", scene).Get<AvatarImage>();
    mouse.SetDicingData(DicingTextures::Load("drawn/mouse"));
    mouse.ChangePattern("calm");
    cat.SetAvatarData(AvatarData::Load("drawn/cat"));
    const StringGrid row("Cat.tsv", StringGridType::Tsv, "body\teye\tmouth\nbody\teye1\tmouth1\n");
    cat.ParseFromRow(row.Rows()[1]);
    for (Component* face : {static_cast<Component*>(&mouse), static_cast<Component*>(&cat)}) {
        face->Get<EyeBlinkBase>()->SetSetting(&eyes);
        face->Get<LipSynch2d>()->CharacterLabel = "Cat";
        face->Get<LipSynch2d>()->SetSetting(&lips);
    }
    const auto watch = [&](int frames) {
        std::set<std::string> seen;
        for (int i = 0; i < frames; ++i) {
            std::string sprites;
            for (auto& sprite : cat.GetAvatarData()->MakeSpriteList(cat.Pattern())) sprites += sprite + " ";
            seen.insert({sprites, mouse.PatternData()->name});
            world.Step(1 / 60.f);
        }
        return seen;
    };
    EXPECT_EQ(watch(60), (std::set<std::string>{"body eye1 mouth1 ", "body eye1_shut mouth1 ", "calm", "calm_shut"}));
    auto& page = scene.container.Get<PageNow>();
    page.characterLabel = "Cat", page.isSendChar = true;
    EXPECT_THAT(watch(20), IsSupersetOf({"body eye1 mouth1_open ", "calm_open"}));
    page.isSendChar = false;
    watch(2);
    EXPECT_THAT(watch(60), testing::Not(Contains("calm_open"))) << "the line is there";
}

TEST_F(ActorRowsTest, ATemplateShowsAllPatternsOneAfterTheOther) {
    Scene& scene = world.CreateScene("Patterns");
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    const char* picture =
        "<DicingImage dicingData='drawn/mouse' add='DicingAnimation' DicingAnimation.playOnAwake='true'/>";
    const DicingImage& mouse = *BuildObject(picture, scene).Get<DicingImage>();
    std::vector<std::string> seen{""};
    for (int frame = 0; frame < 60; ++frame, world.Step(1 / 60.f))
        if (mouse.PatternData()->name != seen.back()) seen.push_back(mouse.PatternData()->name);
    seen.erase(seen.begin());
    EXPECT_EQ(seen, mouse.DicingData()->GetPatternNameList());
}

// A pattern of 3 x 2 squares, of which the last column is half as wide.
TEST(DicingTextures, PatternsAreRepeatedMirroredAndCut) {
    DicingTextures textures;
    textures.cellSize = 10, textures.padding = 1;
    textures.atlases = {{"atlas", 40, 40}};
    DicingTextureData pattern;
    pattern.name = "face", pattern.atlas = "atlas";
    pattern.width = 20, pattern.height = 16, pattern.transparent = 0;
    pattern.cells = {1, 2, 3, 4, 0, 5};
    const Box place{{0, 0}, {100, 100}};
    const auto draw = [&](Box part, bool skips = true) {
        std::vector<Vec4> boxes;
        pattern.ForEachQuad(place, part, skips, textures, [&](const Box& box, const Box&) { boxes.push_back(Vec4(box.min, box.max)); });
        return boxes;
    };
    const auto near = [](Vec4 wanted) {
        return testing::Truly([=](const Vec4& box) { return glm::length(box - wanted) < 0.01f; });
    };
    EXPECT_EQ(draw({{0, 0}, {1, 1}}).size(), 5u) << "nothing where nothing is";
    EXPECT_EQ(draw({{0, 0}, {1, 1}}, false).size(), 6u);
    EXPECT_THAT(draw({{0, 0}, {1, 1}}), Contains(near({80, 0, 100, 50}))) << "the narrow column";
    EXPECT_EQ(draw({{0, 0}, {2, 1}}).size(), 10u);
    EXPECT_THAT(draw({{0, 0}, {2, 1}}), Contains(near({50, 0, 70, 50}))) << "the second time";
    EXPECT_THAT(draw({{0, 0}, {-1, 1}}), Contains(near({100, 0, 60, 50}))) << "mirrored";
    EXPECT_THAT(draw({{-0.5f, 0}, {0.5f, 1}}), Contains(near({50, 0, 90, 50}))) << "its right half comes first";
    EXPECT_TRUE(draw({{0, 0}, {0, 1}}).empty());

    pattern = {};  // as a damaged file has it, with squares and no size
    pattern.atlas = "atlas", pattern.cells = {1};
    EXPECT_TRUE(draw({{0, 0}, {1, 1}}).empty());
    textures.cellSize = pattern.width = std::numeric_limits<int>::max();
    EXPECT_TRUE(draw({{0, 0}, {1, 1}}).empty());
}
