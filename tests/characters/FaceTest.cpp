// How faces move: expressions, eyes, blinks and lips.
#include <gmock/gmock.h>

#include "engine/core/Chance.h"
#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "game/characters/EyeBlink.h"
#include "game/characters/EyeBlink2.h"
#include "game/characters/EyeLook.h"
#include "game/characters/FaceEffect.h"
#include "game/characters/FacialExpression.h"
#include "game/characters/LipsDeformer.h"

using namespace game;
using testing::ElementsAre;

namespace {

enum {
    blink,
    right,
    left,
    up,
    down,
    rightUp,
    leftUp,
    rightDown,
    leftDown,
    brow,
    eye,
    mouth,
    otherEye,
    otherMouth,
    vowel,
    count
};

class FaceTest : public testing::Test {
  protected:
    FaceTest() { SeedChance(1); }  // eyes blink by chance

    World _world;
    Object* _object = nullptr;
    ShapedMesh* _mesh = nullptr;

    // `more` changes the face, which has shapes for all of the above.
    void Build(const std::string& more = "", int shapes = count) {
        _object = &BuildObject(
            "<Object add='Face FacialExpression EyeLook EyeBlink2' Face.eyeBlink='0' Face.lookR='1' Face.lookL='2' "
            "Face.lookU='3' Face.lookD='4' Face.lookRU='5' Face.lookLU='6' Face.lookRD='7' Face.lookLD='8' "
            "Face.blendIgnoreEyeBlinks='12' Face.mouthA='14' Face.shutMouths='11' " +
                more +
                ">"
                "<Object name='Face_mesh' add='ShapedMesh'/></Object>",
            _world.CreateScene("Face"));
        _mesh = _object->Find("Face_mesh")->Get<ShapedMesh>();
        _mesh->SetShapes(std::vector<std::string>(size_t(shapes), "shape"));
        _object->Get<EyeBlink2>()->SetEnabled(false);  // nobody blinks unless a test wants it
    }
    void Steps(int frames, float seconds = 1 / 60.f) {
        for (int i = 0; i < frames; ++i) _world.Step(seconds);
    }
    std::vector<int> Shown() const {
        std::vector<int> shown;
        for (int i = 0; i < _mesh->Count(); ++i)
            if (_mesh->Weight(i) != 0) shown.push_back(i);
        return shown;
    }
};

}  // namespace

TEST_F(FaceTest, EyesGoWhereTheyAreToldAndArriveExactly) {
    Build();
    Steps(60);
    const struct {
        const char* code;
        int shape;  // -1: straight ahead
    } cases[] = {{"r", right},   {"l", left},       {"U", up},        {"d", down}, {"UR", rightUp},
                 {"ul", leftUp}, {"Dr", rightDown}, {"dl", leftDown}, {"c", -1},   {"r", right},
                 {"center", -1}, {"l", left},       {"", -1}};
    for (const auto& [code, shape] : cases) {
        _object->Get<EyeLook>()->SetDirection(code);
        Steps(8);
        for (int i = right; i <= leftDown; ++i) EXPECT_EQ(_mesh->Weight(i), i == shape ? 100 : 0) << code << ' ' << i;
    }
    // The second of two in a frame counts.
    _object->Get<EyeLook>()->SetDirection("r");
    _object->Get<EyeLook>()->SetDirection("l");
    Steps(3);
    EXPECT_NEAR(_mesh->Weight(left), 50, 20);
    Steps(8);
    EXPECT_THAT(Shown(), ElementsAre(left));
}

TEST_F(FaceTest, ShapesThatAFaceLacksAreLeftAlone) {
    Build("Face.lookL='1'", 5);  // left and right share a shape: it is the right one's
    Steps(60);
    _object->Get<EyeLook>()->SetDirection("l");
    Steps(8);
    EXPECT_THAT(Shown(), ElementsAre());
    _object->Get<EyeLook>()->SetDirection("ur");
    Steps(8);
    EXPECT_THAT(Shown(), ElementsAre());
    _mesh->SetWeight(99, 50), _mesh->SetWeight(-1, 50);
    EXPECT_EQ(_mesh->Weight(99) + _mesh->Weight(-1), 0);
}

class ExpressionTest : public FaceTest {
  protected:
    FacialExpression* _expression = nullptr;

    ExpressionTest() {
        Build();
        Steps(60);
        // The other expression shares the brow.
        VisitFields(*_object->Get<Face>(), [](const char* name, auto& field) {
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(field)>, std::vector<FaceSet>>)
                if (std::string_view(name) == "_faceSets")
                    field = {{"smile", brow, eye, mouth}, {"angry", brow, otherEye, otherMouth}, {"odd", 77, eye, -1}};
        });
        _expression = _object->Get<FacialExpression>();
    }
};

TEST_F(ExpressionTest, OneFadesIntoTheNextWithoutATrace) {
    const struct {
        std::vector<const char*> types;
        int frames;  // between them
        std::vector<int> shown;
    } cases[] = {{{"smile"}, 8, {brow, eye, mouth}},
                 {{"smile", "angry"}, 8, {brow, otherEye, otherMouth}},
                 {{"smile", "smile"}, 8, {brow, eye, mouth}},
                 {{"smile", "off"}, 8, {}},
                 {{"smile", "Smile"}, 8, {}},
                 {{"odd"}, 8, {eye}},
                 {{"smile", "angry", "off"}, 3, {}},
                 {{"angry", "smile", "odd"}, 2, {eye}}};
    for (const auto& [types, frames, shown] : cases) {
        _expression->SetExpression("off");
        Steps(8);
        for (const char* type : types) {
            Steps(frames);
            _expression->SetExpression(type);
        }
        Steps(8);
        EXPECT_EQ(Shown(), shown) << types.back();
        for (const int shape : shown) EXPECT_EQ(_mesh->Weight(shape), 100) << types.back();
    }
    _object->SetActive(false);
    _expression->SetExpression("smile");
    _object->SetActive(true);
    EXPECT_THAT(Shown(), ElementsAre(brow, eye, mouth)) << "what she was asked for while she was away";
}

TEST_F(ExpressionTest, TheMouthBelongsToSpeechWhileItGoesOn) {
    _expression->SetExpression("smile");
    Steps(8);
    _expression->LipSyncOn();
    _expression->LipSyncOn();
    Steps(8);
    EXPECT_THAT(Shown(), ElementsAre(brow, eye));
    _expression->SetExpression("angry");
    Steps(8);
    EXPECT_THAT(Shown(), ElementsAre(brow, otherEye));
    _expression->LipSyncOff(0.5f);
    Steps(15);
    EXPECT_NEAR(_mesh->Weight(otherMouth), 50, 5);
    Steps(20);
    EXPECT_EQ(_mesh->Weight(otherMouth), 100);
    _expression->LipSyncOn();
    Steps(8);
    _expression->LipSyncOff(0);
    EXPECT_EQ(_mesh->Weight(otherMouth), 100);
}

TEST_F(ExpressionTest, LipsThatAreShutHaveTheirExpression) {
    auto& lips = _object->Add<LipsDeformer>();
    lips.Reset();
    SoundLevel voice;
    lips.Attach([&] { return voice; });
    _expression->SetExpression("smile");
    _expression->LipSyncOn();
    voice = {0, 0};
    Steps(30);
    EXPECT_GT(_mesh->Weight(mouth), 95);
    voice = {0.3f, 950};  // a clear A
    Steps(30);
    EXPECT_LT(_mesh->Weight(mouth), 5);
    EXPECT_GT(_mesh->Weight(vowel), 95);
    _expression->SetExpression("angry");  // here with an open mouth
    voice = {0, 0};
    Steps(30);
    EXPECT_THAT(Shown(), ElementsAre(brow, otherEye));
}

TEST_F(FaceTest, ABlinkClosesAndOpensTheEyes) {
    Build();
    _object->Get<EyeBlink2>()->SetEnabled(true);
    Steps(60);
    auto& blinker = *_object->Get<EyeBlink2>();
    blinker.Blink();
    const struct { float after, weight; } cases[] = {{0.05f, 40}, {0.2f, 100}, {0.32f, 50}, {0.4f, 0}};
    float now = 0;
    for (const auto& [after, weight] : cases) {
        for (; now < after; now += 0.01f) _world.Step(0.01f);
        EXPECT_EQ(_mesh->Weight(blink), weight) << after;
    }
    // Eyes that an expression closes stay as they are.
    _mesh->SetWeight(otherEye, 30);
    blinker.Blink();
    for (int i = 0; i < 40; ++i) {
        _world.Step(0.01f);
        EXPECT_EQ(_mesh->Weight(blink), 0);
    }
    _mesh->SetWeight(otherEye, 0);
    // By itself now and then.
    int closed = 0;
    for (int i = 0; i < 60 * 60; ++i) {
        const bool wasOpen = _mesh->Weight(blink) < 100;
        _world.Step(1 / 60.f);
        closed += wasOpen && _mesh->Weight(blink) == 100;
    }
    EXPECT_GT(closed, 4);
    EXPECT_LT(closed, 21);
}

TEST_F(FaceTest, WhoIsNotDirectedBlinksToo) {
    Build("add='EyeBlink' EyeBlink.threshold='-1' EyeBlink._BlendShapeIndex='0'");
    std::set<float> weights;
    for (int i = 0; i < 4000; ++i) {
        _world.Step(0.01f);
        weights.insert(_mesh->Weight(blink));
    }
    EXPECT_THAT(weights, ElementsAre(0, 60, 100));
}

TEST_F(FaceTest, LipsFormWhatIsHeardAndRead) {
    enum { A, I, U, E, O };
    const struct {
        SoundLevel level;
        int vowel;  // the widest
    } heard[] = {{{0.3f, 200}, U}, {{0.3f, 610}, O}, {{0.3f, 960}, A}, {{0.3f, 1500}, E}, {{0.3f, 4000}, I}};
    for (const auto& [level, vowel] : heard) {
        const auto vowels = LipsDeformer::Hear(level);
        EXPECT_EQ(std::ranges::max_element(vowels) - vowels.begin(), vowel) << level.pitch;
    }
    EXPECT_EQ(LipsDeformer::Hear({0, 900}), LipsDeformer::Vowels{});
    const std::string words = "Me too.";
    for (const auto& [letter, vowel] : {std::pair(1, E), {4, O}}) {
        const auto vowels = LipsDeformer::Read(words, float(letter));
        EXPECT_EQ(std::ranges::max_element(vowels) - vowels.begin(), vowel) << letter;
    }
    for (const int shut : {0, 2, 6, 7, 100})
        EXPECT_EQ(LipsDeformer::Read(words, float(shut)), LipsDeformer::Vowels{}) << shut;
}

TEST_F(FaceTest, MarksComeOnTheirSideAndAreGoneInTheEnd) {
    Scene& scene = _world.CreateScene("Stage");
    scene.AddRoot("Eye").tag = "Pavek3DCamera";
    Object& marks = *BuildObject("<ModelView><FaceMarks/></ModelView>", scene).Find("marks");
    FaceEffect& effect = *marks.Get<FaceEffect>();
    const auto isMirrored = [](const Object& object) { return (object.transform.Rotation() * Vec3(1, 0, 0)).x < 0; };
    const struct {
        const char *effect, *shown;
        bool isRight;
    } cases[] = {{"nonsense", "", false},
                 {"sweat", "sweat", false},
                 {"Anger_RIGHT", "anger", true},
                 {"question_right", "question", true}};
    for (const auto& [name, shown, isRight] : cases) {
        Steps(1);
        effect.Play(name);
        Steps(20);
        for (const auto& mark : marks.Children()) EXPECT_EQ(mark->IsActive(), mark->name == shown) << name;
        EXPECT_EQ(isMirrored(marks), isRight) << name;
    }
    effect.Play("question_right");
    Steps(1);
    EXPECT_FALSE(isMirrored(*marks.Find("question")->Children().front())) << "it is read";
    Steps(200);
    for (const auto& mark : marks.Children()) EXPECT_FALSE(mark->IsActive()) << mark->name;
}
