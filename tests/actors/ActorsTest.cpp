// Artists on the stage of a story: where they stand, what rows ask of them.
#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "game/sound/SoundAssetManager.h"
#include "game/story/StoryInstaller.h"
#include "game/story/actors/AdvGraphicObjectCharacter.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/sheets/StringGrid.h"
#include "tests/audio/Recordings.h"

using namespace game;
using testing::AllOf;
using testing::Gt;
using testing::Lt;

namespace {

class ActorsTest : public testing::Test {
  protected:
    explicit ActorsTest(StoryStaging staging = StoryStaging::Silent) {
        _world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
        _world.services.Bind<Http>();
        _world.services.Bind<Content>();
        _world.services.Bind<SoundAssetManager>();
        if (staging == StoryStaging::Full) _world.services.Get<Content>(), _world.services.Get<SoundAssetManager>();
        StoryInstaller::InstallAll(_scene.container, staging);
        _canvas = &BuildObject("<Canvas/>", _scene);
    }
    AdvGraphicObjectCharacter& Enter(const std::string& label, float side, float ahead = 0) {
        auto* actor = BuildObject("<StoryArtist/>", *_canvas).Get<AdvGraphicObjectCharacter>();
        for (const char* bone : {"Head", "hips", "skirt41"})  // objects of these names follow them
            actor->GetObject().GetInChildren<ModelView>(true).front()->GetObject().AddChild(bone);
        std::string model = label;
        model[0] = char(std::tolower(model[0]));
        actor->Show(label, side, ahead, model + "_school");
        _world.StepUntil([&] {
            Workers::Finish();
            return actor->GetObject().GetInChildren<Artist>().front()->IsShown();
        });
        return *actor;
    }
    // "Face=smile Eye=Riku"
    void Row(AdvGraphicObjectCharacter& actor, const std::string& cells) {
        std::string headings, row;
        std::istringstream words(cells);
        for (std::string word; words >> word;) {
            headings += word.substr(0, word.find('=')) + "\t";
            row += word.substr(word.find('=') + 1) + "\t";
        }
        const StringGrid grid("Row.tsv", StringGridType::Tsv, headings + "\n" + row + "\n");
        actor.SetCommandArg(grid.Rows()[1]);
    }
    void Steps(float seconds) {
        for (float passed = 0; passed < seconds; passed += 1 / 30.f) _world.Step(1 / 30.f);
    }
    std::string_view Doing(AdvGraphicObjectCharacter& actor) {
        return actor.GetObject().GetInChildren<ModelView>().front()->Motion()->Playing();
    }
    float Shape(AdvGraphicObjectCharacter& actor, const char* name) {
        const ShapedMesh& face = *actor.GetObject().GetInChildren<ShapedMesh>().front();
        return face.Weight(face.Find(name));
    }

    World _world;
    Ui _ui{_world};
    Scene& _scene = _world.CreateScene("Actors");
    Object* _canvas = nullptr;
};

}  // namespace

TEST_F(ActorsTest, AllOfThemAreInThePictureInAnyWindow) {
    ActorStage& stage = _scene.container.Get<ActorStage>();
    constexpr float near = 0.6f;
    const std::tuple<const char*, float, float> cast[] = {{"Noa", 0, near}, {"Ren", -2, 0}, {"Koharu", 2, near}};
    for (const auto& [label, side, ahead] : cast) {
        Enter(label, side, ahead);
        for (const float aspect : {0.46f, 0.5625f, 0.75f, 1.778f, 2.2f}) {
            const Mat4 eye = stage.ViewOfAll(aspect).Matrix(aspect);
            float before = -1;
            for (const auto& actor : stage.Actors()) {
                SCOPED_TRACE(testing::Message() << actor->Label() << " of " << stage.Actors().size() << " at " << aspect);
                const Vec3 feet = stage.PlaceFor(*actor, aspect);
                const Vec4 head = eye * Vec4(feet + Vec3(0, actor->NeckHeight() + 0.15f, 0), 1);
                const Vec2 shown = Vec2(head) / head.w;  // -1 to 1
                EXPECT_THAT(shown.x, AllOf(Gt(before), Lt(0.85f))) << "from the left, nobody at the edge";
                EXPECT_THAT(shown.y, AllOf(Gt(0.2f), Lt(0.85f))) << "above the text";
                before = std::max(shown.x, -0.85f);
            }
        }
    }
}

TEST_F(ActorsTest, ATurnedWindowShowsEverybodyInPlaceAtOnce) {
    AdvGraphicObjectCharacter &koharu = Enter("Koharu", -2), &riku = Enter("Riku", 2);
    const Vec2 wide(1920, 1080), upright(1080, 1920);
    _ui.SetWindow(wide);
    for (const auto* actor : {&koharu, &riku}) {
        const Vec3 place = _scene.container.Get<ActorStage>().PlaceFor(*actor, wide.x / wide.y);
        EXPECT_NEAR(actor->Place().x, place.x, 0.01f) << "nobody walks there";
        const Vec2 shown = actor->View().Shown().Size();
        EXPECT_LT(shown.x, shown.y) << actor->Label() << " isn't stretched";
    }
    Row(koharu, "Cam1=0 Cam2=0");
    Steps(1);
    _ui.SetWindow(upright);
    EXPECT_LT(std::abs(koharu.View().See("Head").place.x), upright.x / 8) << "who is seen close stays in the middle";
    EXPECT_GT(riku.View().See("Head").place.x, upright.x / 2);
}

TEST_F(ActorsTest, LooksFindAnArtistWhoeverComesFirst) {
    AdvGraphicObjectCharacter& koharu = Enter("Koharu", -2);
    Row(koharu, "Eye=Riku");
    AdvGraphicObjectCharacter& riku = Enter("Riku", 2);
    Row(riku, "Eye=Koharu");
    Steps(2);
    EXPECT_GT(Shape(koharu, "look_r"), 20);
    EXPECT_GT(Shape(riku, "look_l"), 20);
    Row(koharu, "Eye=u");
    Steps(0.12f);
    EXPECT_GT(Shape(koharu, "look_u"), 50) << "eyes don't wait for the head";
    Steps(2);
    EXPECT_GT(Shape(koharu, "look_u"), 50);
    EXPECT_LT(Shape(koharu, "look_r"), 5);
}

TEST_F(ActorsTest, GesturesEndWithTheLineAndPosesStay) {
    AdvGraphicObjectCharacter& reika = Enter("Reika", 0);
    PageNow& page = _scene.container.Get<PageNow>();
    const auto change = [&] {  // a line comes or goes
        ++page.texts;
        Steps(0.2f);
    };
    reika.SetPose("mic");
    ++page.texts;  // the line before goes in the same frame
    Row(reika, "Anim1=wave Face=shut Text=Hello");
    change();
    Steps(3);
    EXPECT_EQ(Doing(reika), "wave");
    EXPECT_EQ(Shape(reika, "lid_shut"), 100) << "a blink doesn't open closed eyes";
    Row(reika, "Anim1=keep");
    change();
    EXPECT_EQ(Doing(reika), "wave");
    Row(reika, "Face=think Text=Hm");
    change();
    EXPECT_EQ(Doing(reika), "") << "back to the pose";
    EXPECT_EQ(Shape(reika, "brow_think"), 100);
    Row(reika, "Anim1=wave");
    Steps(3);
    EXPECT_EQ(Doing(reika), "wave") << "through a silence";
    change();
    EXPECT_EQ(Doing(reika), "") << "until somebody speaks";
    change();
    Row(reika, "Anim1=wave Delay=0.3 Text=Hey");  // told when the line is there
    Steps(0.2f);
    change();
    EXPECT_EQ(Doing(reika), "");
    Row(reika, "Face=laugh Eye=down");
    for (int i = 0; i < 20; ++i) {
        Steps(0.03f);
        EXPECT_EQ(Shape(reika, "lid_shut"), 0) << "laughing eyes don't blink";
    }
    EXPECT_EQ(Shape(reika, "lid_half"), 0) << "nor go down with what they look at";
}

TEST_F(ActorsTest, CamerasOfAnArtistTakeTheViewAndGiveItBack) {
    AdvGraphicObjectCharacter& koharu = Enter("Koharu", -2);
    CameraController& camera = _scene.container.Get<CameraController>();
    const float all = camera.View(0.5625f).seen;
    Row(koharu, "Cam1=0 Cam2=0.5");
    Steps(0.2f);
    const float between = camera.View(0.5625f).seen;
    Steps(1);
    const float close = camera.View(0.5625f).seen;
    EXPECT_THAT(between, AllOf(Gt(close * 1.2f), Lt(all)));
    EXPECT_LT(close, all * 0.6f);
    Row(koharu, "Cam1=9");
    Steps(2);
    EXPECT_EQ(camera.View(0.5625f).seen, all) << "a camera that she doesn't have";
    Row(koharu, "Cam1=1 Cam2=0");
    koharu.GetObject().Destroy();
    Steps(2);
    EXPECT_EQ(_scene.container.Get<StageGlance>(), StageGlance()) << "nobody is there: the place is seen whole";
    EXPECT_GT(camera.View(0.5625f).seen, close) << "she is gone, and her camera";
}

TEST_F(ActorsTest, NobodyIsCutInHalfBesideWhoIsSeenClose) {
    AdvGraphicObjectCharacter &noa = Enter("Noa", -4), &koharu = Enter("Koharu", -2);
    for (const bool leaves : {false, true}) {
        AdvGraphicObjectCharacter& riku = Enter("Riku", 2);
        for (const Vec2 window : {Vec2(1080, 1920), Vec2(1920, 1080)}) {
            for (const auto* actor : {&noa, &koharu, &riku}) actor->View().GetObject().transform.SetSize(window);
            for (const char* close : {"Cam1=0 Cam2=0", "Cam1=1 Cam2=0", "Cam1=2 Cam2=0"}) {
                Row(koharu, "Cam1=off Cam2=0");
                Steps(1);
                if (leaves) riku.MakeRoom();  // he is still seen
                Row(koharu, close);
                for (const float seconds : {0.01f, 3.f}) {  // also in the first frame: a cut has no way there
                    Steps(seconds);
                    for (const auto* other : {&noa, &riku}) {
                        const ModelView::Seen head = other->View().See("Head");
                        constexpr float arm = 0.3f;  // metres
                        EXPECT_GT(std::abs(head.place.x) - arm * head.metre, window.x / 2)
                            << other->Label() << " beside " << close << " in " << window.x;
                    }
                }
            }
        }
        riku.GetObject().Destroy();
    }
}

TEST_F(ActorsTest, WhoIsSeenPastSomebodyHasAWholeHeadOnLongPhones) {
    AdvGraphicObjectCharacter &koharu = Enter("Koharu", -2), &riku = Enter("Riku", 2);
    const Vec2 window(1080, 2400);
    for (const auto* actor : {&koharu, &riku}) actor->View().GetObject().transform.SetSize(window);
    Row(riku, "Cam1=3 Cam2=0");
    Steps(1);
    for (const auto* actor : {&koharu, &riku}) {
        const ModelView::Seen head = actor->View().See("Head");
        constexpr float half = 0.12f;  // metres
        EXPECT_LT(std::abs(head.place.x) + half * head.metre, window.x / 2) << actor->Label();
    }
}

TEST_F(ActorsTest, WhoComesWithACameraOfHerOwnIsSeenThroughItAtOnce) {
    AdvGraphicObjectCharacter& koharu = Enter("Koharu", -2);
    const auto enterNow = [&](const char* label, float side) {
        auto* actor = BuildObject("<StoryArtist/>", *_canvas).Get<AdvGraphicObjectCharacter>();
        actor->Show(label, side, 0, "koharu_school");  // a model that is loaded already
        return actor;
    };
    auto* riku = enterNow("Riku", 2);
    Row(*riku, "Cam1=0 Cam2=0");
    auto* noa = enterNow("Noa", 0);
    Steps(0.01f);
    const auto aside = [](auto* actor) { return std::abs(actor->View().See("Head").place.x); };
    const float edge = koharu.View().GetObject().transform.Size().x / 2;
    EXPECT_LT(aside(riku), edge / 4);
    EXPECT_GT(std::min(aside(&koharu), aside(noa)), edge);
}

struct HeardActorsTest : ActorsTest {
    HeardActorsTest() : ActorsTest(StoryStaging::Full) {
        recordings.files["sound/story_a.json"] =
            R"({"name": "story_a", "cues": [{"id": 1, "name": "a_1", "file": "1.wav", "category": "SYSTEM_VOICE"}]})";
        recordings.Add("sound/story_a/1.wav", 8000, 9, [](double t) { return 0.5 * std::sin(t * 6000); });
    }
    Recordings recordings;
};

TEST_F(HeardActorsTest, WhoSpeaksIsSeenToSpeakLooksThereAndStandsInTheLightOfThePlace) {
    AdvGraphicObjectCharacter &koharu = Enter("Koharu", -2), &riku = Enter("Riku", 2);
    ActorStage& stage = _scene.container.Get<ActorStage>();
    const Color before = koharu.View().light.behind;
    stage.LightFrom("bus/night");
    Workers::Finish();
    Row(koharu, "Eye=Riku");
    const Transform& head = koharu.View().GetObject().Find("Head")->transform;
    const auto nose = [&] { return -Vec3(head.WorldFrame()[2]).x; };  // heads look along -z
    Steps(2);
    EXPECT_GT(nose(), 0.5f) << "she looks at him";
    const auto& light = koharu.View().light;
    EXPECT_LT(std::min({light.tint.r, light.tint.g, light.tint.b}), 0.98f);
    EXPECT_GT(std::abs(light.behind.r - before.r) + std::abs(light.behind.b - before.b), 0.05f);

    const auto mouth = [&] {
        float open = 0;
        for (const char* vowel : {"mouth_a", "mouth_i", "mouth_u", "mouth_e", "mouth_o"}) open += Shape(koharu, vowel);
        return open;
    };
    EXPECT_LT(mouth(), 5);
    SoundManager& sound = _scene.container.Get<SoundManager>();
    sound.PlayVoice("Koharu", *_scene.container.Get<AssetFileManager>().GetFileCreateIfMissing("Sound/Voice/a_1.wav"));
    Steps(1);
    EXPECT_TRUE(sound.IsPlayingCharacterVoice("Koharu"));
    EXPECT_GT(mouth(), 20);

    Row(koharu, "Eye=down");
    Steps(1);
    EXPECT_GT(Shape(koharu, "lid_half"), 30);
    Row(riku, "Cam1=0");
    Steps(2);
    EXPECT_GT(koharu.Place().z, riku.Place().z + 0.2f) << "nobody stands before the face that is seen close";
}

TEST_F(ActorsTest, ATouchedArtistAlwaysAnswersAndNeverTwiceTheSameWay) {
    AdvGraphicObjectCharacter& noa = Enter("Noa", 0);
    std::string last;
    for (int i = 0; i < 100; ++i) {
        noa.GetObject().GetInChildren<Artist>().front()->React();
        EXPECT_NE(Doing(noa), "");
        EXPECT_NE(Doing(noa), last);
        last = Doing(noa);
    }
}

TEST_F(ActorsTest, SkirtsSwingBehindWhoMoves) {
    AdvGraphicObjectCharacter& noa = Enter("Noa", 0);
    const auto frame = [&](const char* bone) { return noa.View().GetObject().Find(bone)->transform.WorldFrame(); };
    const auto hem = [&] { return Vec3((glm::inverse(frame("hips")) * frame("skirt41"))[3]); };
    Steps(1);
    const Vec3 atRest = hem();
    float furthest = 0;
    Row(noa, "Anim1=cheer");
    for (int i = 0; i < 45; ++i) Steps(0.03f), furthest = std::max(furthest, glm::distance(hem(), atRest));
    EXPECT_GT(furthest, 0.001f) << "metres";
}
