// The trial chapter's page of artists, drawn faces and films.
#include <gmock/gmock.h>

#include "engine/core/Assets.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "engine/ui/Ui.h"
#include "game/story/actors/AdvGraphicObjectCustom.h"
#include "game/story/actors/AvatarImage.h"
#include "game/story/actors/DicingImage.h"
#include "game/story/workshop/StoryImporter.h"
#include "tests/story/Performance.h"

using namespace game;
using testing::Contains;
using testing::Each;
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
    const AdvImportScenarios scenarios = importer.Import(trial);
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
}

TEST_F(ActorRowsTest, DrawnFacesBlinkAndSpeakAndComeToRest) {
    Performance show(scenarios);
    show.engine.StartGame("Actors");
    const auto watch = [&](const char* name, std::string_view line, auto pattern) {
        std::vector<std::string> seen;
        for (int i = 0; i < 6000 && !show.engine.Page().Text().starts_with(line); ++i) show.rehearsal.Tap(), Steps(1);
        for (int i = 0; i < 120; ++i) {
            if (AdvGraphicObject* object = show.engine.GraphicManager().FindObject(name)) seen.push_back(pattern(*object));
            Steps(1);
        }
        return seen;
    };
    const auto mouse = watch("Mouse", "It blinks", [](AdvGraphicObject& object) {
        const auto* image = object.TargetObject()->Get<DicingImage>();
        return image && image->PatternData() ? image->PatternData()->name : "";
    });
    EXPECT_THAT(mouse, IsSupersetOf({"calm", "calm_shut", "calm_open"}));
    const auto cat = watch("Cat", "So does", [](AdvGraphicObject& object) {
        const auto* image = object.TargetObject()->Get<AvatarImage>();
        std::string sprites;
        if (image && image->GetAvatarData())
            for (auto& sprite : image->GetAvatarData()->MakeSpriteList(image->Pattern())) sprites += sprite + " ";
        return sprites;
    });
    EXPECT_THAT(cat, IsSupersetOf({"body eye1 mouth1 ", "body eye1_shut mouth1 ", "body eye1 mouth1_open "}));
    EXPECT_EQ(cat.back(), "body eye1 mouth1 ");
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
}
