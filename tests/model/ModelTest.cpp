// Models from files as other programs write them: what is read, how it moves, and what is refused.
#include <gmock/gmock.h>

#include <random>

#include "engine/core/Assets.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/model/FigureMotion.h"
#include "engine/model/FigureSheet.h"
#include "engine/model/ModelView.h"
#include "engine/render/Draw.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneBuilder.h"

using namespace engine;
using testing::HasSubstr;

namespace {

// A flag on a pole of two bones, the upper one turned and scaled by its parent; one shape, one animation of 2 s that turns
// the upper bone by 90 degrees.
class Flag {
  public:
    std::string json = R"json({
      "asset": {"version": "2.0"}, "extras": "anything",
      "nodes": [{"name": "cloth", "mesh": 0, "skin": 0}, {"name": "pole", "children": [2], "scale": [2, 2, 2]},
        {"name": "top", "translation": [0, 1, 0]}],
      "skins": [{"joints": [1, 2], "inverseBindMatrices": 6}],
      "meshes": [{"extras": {"targetNames": ["blown"]}, "primitives": [{"indices": 1, "material": 0,
        "attributes": {"POSITION": 0, "JOINTS_0": 2, "WEIGHTS_0": 3}, "targets": [{"POSITION": 7}]}]}],
      "materials": [{"pbrMetallicRoughness": {"baseColorFactor": [1, 0, 0, 1]}}],
      "animations": [{"name": "turn", "channels": [{"sampler": 0, "target": {"node": 2, "path": "rotation"}}],
        "samplers": [{"input": 4, "output": 5}]}],
      "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
        {"bufferView": 1, "componentType": 5125, "count": 3, "type": "SCALAR"},
        {"bufferView": 2, "componentType": 5121, "count": 3, "type": "VEC4"},
        {"bufferView": 3, "componentType": 5121, "normalized": true, "count": 3, "type": "VEC4"},
        {"bufferView": 4, "componentType": 5126, "count": 2, "type": "SCALAR"},
        {"bufferView": 5, "componentType": 5126, "count": 2, "type": "VEC4"},
        {"bufferView": 6, "componentType": 5126, "count": 2, "type": "MAT4"},
        {"componentType": 5126, "count": 3, "type": "VEC3", "sparse": {"count": 1,
          "indices": {"bufferView": 7, "componentType": 5123}, "values": {"bufferView": 8}}}],
      "bufferViews": [VIEWS], "buffers": [{"byteLength": 1000}]})json";

    Flag() {
        Add<float>({0, 0, 0, 1, 2, 0, 0, 2, 3});  // the last one lies towards the eye
        Add<uint32_t>({0, 1, 2});
        Add<uint8_t>({0, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0});
        Add<uint8_t>({255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0});
        Add<float>({0, 2});
        Add<float>({0, 0, 0, 1, 0, 0, 0.70710678f, 0.70710678f});
        Add<float>({0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0,  0, 1,  //
                    0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0, -1, 0, 1});
        Add<uint16_t>({2});
        Add<float>({0, 0, 1});
    }

    std::string File() const {
        std::string text = json;
        text.replace(text.find("VIEWS"), 5, _views);
        text.resize((text.size() + 3) / 4 * 4, ' ');
        std::string file;
        const auto add = [&](uint32_t number) { file.append(reinterpret_cast<const char*>(&number), 4); };
        for (const uint32_t number : {0x46546C67u, 2u, uint32_t(28 + text.size() + _data.size())}) add(number);
        add(uint32_t(text.size())), add(0x4E4F534A), file += text;
        add(uint32_t(_data.size())), add(0x004E4942), file += _data;
        return file;
    }
    Flag& Change(const std::string& from, const std::string& to) {
        json.replace(json.find(from), from.size(), to);
        return *this;
    }

  private:
    template <class T>
    void Add(const std::vector<T>& values) {
        const size_t bytes = values.size() * sizeof(T);
        _views += (_views.empty() ? "" : ",") + ("{\"buffer\":0,\"byteOffset\":" + std::to_string(_data.size())) +
                  ",\"byteLength\":" + std::to_string(bytes) + "}";
        _data.append(reinterpret_cast<const char*>(values.data()), bytes);
        _data.resize((_data.size() + 3) / 4 * 4);
    }
    std::string _views, _data;
};

ModelPtr Read(std::string file) { return Model::Read(std::vector{std::move(file)}); }

Vec3 Corner(Figure& figure, size_t index) {
    figure.Settle(1);
    figure.Skin();
    return figure.Corners()[index].place;
}

void ExpectNear(Vec3 actual, Vec3 expected) {
    EXPECT_LT(glm::length(actual - expected), 0.001f) << actual.x << ' ' << actual.y << ' ' << actual.z;
}

}  // namespace

TEST(Model, OrdinaryFilesStandAndMove) {
    const ModelPtr model = Read(Flag().File());
    Figure figure(model);
    ExpectNear(Corner(figure, 1), {1, 2, 0});
    ExpectNear(Corner(figure, 2), {0, 2, -3});  // the game's z goes away from the eye
    EXPECT_EQ(model->paints[0].lit[0], 255);
    EXPECT_EQ(model->paints[0].lit[1], 0);

    figure.SetShape(0, 0.5f);
    ExpectNear(Corner(figure, 2), {0, 2, -3.5f});
    figure.SetShape(0, 0);
    Flag furled;
    furled.Change(R"(["blown"])", R"(["blown", "furled"], "hides": [[1, [0]]])");
    furled.Change(R"([{"POSITION": 7}])", R"([{"POSITION": 7}, {"POSITION": 7}])");
    Figure hiding(Read(furled.File()));
    hiding.SetShape(0, 1), hiding.SetShape(1, 1);
    ExpectNear(Corner(hiding, 2), {0, 2, -4});  // the second shape alone

    // The corners at the height of the upper bone stay there, the side goes up.
    const Model::Animation& turn = *model->FindAnimation("turn");
    figure.Mix(turn, 2, 1);
    ExpectNear(Corner(figure, 1), {0, 3, 0});
    figure.Rest();
    figure.Mix(turn, 1, 1);
    ExpectNear(Corner(figure, 1), {std::sqrt(0.5f), 2 + std::sqrt(0.5f), 0});
}

TEST(Model, SeveralFilesShareTheirBones) {
    const ModelPtr model = Model::Read(std::vector{Flag().File(), Flag().Change("cloth", "pennant").File()});
    EXPECT_EQ(model->bones.size(), 4u);
    Figure figure(model);
    figure.Mix(*model->FindAnimation("turn"), 2, 1);
    ExpectNear(Corner(figure, 1), {0, 3, 0});
    ExpectNear(Corner(figure, 4), {0, 3, 0});
}

TEST(Model, WhatRepeatsEndsWhenAskedTo) {
    const ModelPtr model =
        Read(Flag().Change(R"("name": "turn", )", R"("name": "turn", "extras": {"loop": [0, 2]}, )").File());
    FigureMotion motion(model);
    EXPECT_FALSE(motion.Play("unknown"));
    EXPECT_TRUE(motion.Play("turn"));
    for (int i = 0; i < 300; ++i) motion.Advance(1 / 30.f);
    EXPECT_EQ(motion.Playing(), "turn");

    const std::string once =
        Flag().Change(R"("name": "turn", )", R"("name": "still", "extras": {"loop": [0, 2]}, )").File();
    const ModelPtr both = Model::Read(std::vector{Flag().Change("cloth", "other").File(), once});
    FigureMotion resting(both);
    resting.SetRest("still");
    resting.Play("turn");
    for (int i = 0; i < 300; ++i) resting.Advance(1 / 30.f);
    EXPECT_EQ(resting.Playing(), "turn");
    resting.SetEnd(true);
    resting.Advance(1 / 30.f);
    EXPECT_EQ(resting.Playing(), "");
    resting.Play("turn");
    resting.Advance(1 / 30.f);
    EXPECT_EQ(resting.Playing(), "turn") << "a new one isn't asked to end";

    FigureMotion next(model);
    next.GoOnFrom(resting);
    EXPECT_EQ(next.Playing(), "turn");
    resting.Play("still");
    resting.Arrive();
    next.GoOnFrom(resting);
    EXPECT_EQ(next.Playing(), "turn") << "it can't be still";
}

TEST(Model, DamagedFilesAreRefusedWithASentence) {
    const struct {
        const char *from, *to, *sentence;
    } cases[] = {
        {R"("children": [2])", R"("children": [2, 1])", "in a circle"},
        {R"("children": [2])", R"("children": [7])", "nodes is missing"},
        {R"("joints": [1, 2])", R"("joints": [1])", "a bone that isn't there"},
        {R"("bufferView": 2, "componentType": 5121)", R"("bufferView": 3, "componentType": 5120)", "a bone that isn't there"},
        {R"("indices": 1)", R"("indices": 0)", "needs 1 numbers"},
        {R"("count": 3, "type": "VEC3"})", R"("count": 99999999, "type": "VEC3"})", "more data"},
        {R"("count": 3, "type": "VEC3"})", R"("count": 90, "type": "VEC3"})", "cut off"},
        {R"("count": 3, "type": "SCALAR"})", R"("count": 3, "byteOffset": 90, "type": "SCALAR"})", "cut off"},
        {R"("byteLength": 1000)", R"("uri": "flag.bin")", "in one file"},
        {R"("asset")", R"("extensionsRequired": ["KHR_draco_mesh_compression"], "asset")", "export it without"},
    };
    for (const auto& [from, to, sentence] : cases) {
        try {
            Read(Flag().Change(from, to).File());
            ADD_FAILURE() << to << " was read";
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), HasSubstr(sentence)) << to;
        }
    }
    EXPECT_THROW(Read("a text"), std::runtime_error);

    Flag endless;  // none of its accessors is too large alone
    endless.Change(R"("bufferView": 1, "componentType": 5125, "count": 3)",
                   R"("componentType": 5125, "count": 6000000)");
    const std::string again = R"(, {"mesh": 0, "skin": 0})";
    endless.Change("[0, 1, 0]}", "[0, 1, 0]}" + again + again + again);
    EXPECT_THROW(Read(endless.File()), std::runtime_error);
}

// Whatever is wrong with a file: it is refused, or something is shown. Sanitizers look on.
TEST(Model, NoDamageDoesHarm) {
    const std::string whole = Flag().File();
    for (size_t length = 0; length < whole.size(); length += 7)
        EXPECT_THROW(Read(whole.substr(0, length)), std::runtime_error) << length;
    std::minstd_rand chance{1};
    int read = 0;
    for (int i = 0; i < 3000; ++i) {
        std::string file = whole;
        for (int k = 0; k < 3; ++k) file[chance() % file.size()] = char(chance());
        try {
            Figure figure(Read(file));
            for (const Model::Animation& animation : figure.GetModel().animations) figure.Mix(animation, 0.7f, 1);
            figure.Settle(0.1f);
            figure.Skin();
            ++read;
        } catch (const std::runtime_error&) {
        }
    }
    EXPECT_GT(read, 0);
}

// The card's part: shaders, cut-outs and what is made little by little.
TEST(Model, PicturesShowWhoStandsThere) {
    Screen screen({.width = 64, .height = 64, .headless = true});
    const ModelPtr model = Read(Flag().File());
    const auto figure = std::make_shared<Figure>(model);
    figure->Settle(1);
    const Mat4 eye = glm::perspectiveLH_NO(glm::radians(60.f), 1.f, 0.1f, 100.f) *
                     glm::lookAtLH(Vec3(0.3f, 1.3f, -5), Vec3(0.3f, 1.3f, 0), Vec3(0, 1, 0));
    FigurePicture picture({64, 64}, 1);
    Material silhouette("FigureLines");
    silhouette.Enable("_ENABLE_SILHOUETTE");
    silhouette.Set("_EnableSilhouette", 1.f);
    silhouette.Set("_SilhouetteColor", Color{0, 0, 1});
    for (const auto& [finish, channel] : {std::pair(Material("FigureLines"), 0), {silhouette, 2}}) {
        picture.Show(figure, eye, {}, finish);
        const Image image = picture.Read();
        const uint8_t *flag = image.At(33, 34), *sky = image.At(2, 60);
        EXPECT_EQ(flag[3], 255);
        EXPECT_GT(flag[channel], 150);
        EXPECT_LT(flag[1], 60);
        EXPECT_EQ(sky[3], 0);
    }

    // The frame that makes a figure's first picture shows it, and each frame makes one.
    const auto sheet = std::make_shared<FigureSheet>(model, "turn", Vec2(32), 3, FigurePicture::Light{});
    const auto window = std::make_shared<RenderTexture>(32, 32);
    const auto draw = [&](float part, float alpha) {
        const View view = View::Flat({{0, 0}, {32, 32}}, window);
        Clear(view, {0, 0, 0, 0});
        Mesh quads;
        quads.AddQuad({{0, 0}, {32, 32}}, sheet->At(part), {.color = Color(1, 1, 1, alpha), .fill = Fill::Picture});
        Batch batch;
        batch.Add(quads, sheet);
        sheet->mayWork = true;
        Draw(batch, view);
        return window->Read().At(19, 14)[0];
    };
    for (int made = 1; made <= 4; ++made) {
        EXPECT_GT(draw(0, 1), 100) << made;
        EXPECT_EQ(sheet->Made(), made);
    }
    draw(0, 0);
    EXPECT_EQ(sheet->Made(), 4) << "nobody would see it";
    EXPECT_EQ(sheet->At(0.3f), sheet->At(0.2f));  // one for each quarter
    EXPECT_NE(sheet->At(0.3f), sheet->At(0.5f));
    screen.LoseContext();
    EXPECT_EQ(sheet->Made(), 0);
    EXPECT_GT(draw(0.5f, 1), 100) << "only the first one is there again";
}

TEST(Model, SlowMachinesDrawOneAfterTheOther) {
    SetAssetReader(
        [](std::string_view path) { return path == "flag.glb" ? std::optional(Flag().File()) : std::nullopt; });
    World world;
    constexpr const char* view = "<ModelView files='flag.glb' animation='turn'><Object name='top'/></ModelView>";
    Object& canvas =
        BuildObject(std::string("<Canvas>") + view + view + view + "</Canvas>", world.CreateScene("Stage"));
    const std::vector<ModelView*> views = canvas.GetInChildren<ModelView>();
    ASSERT_TRUE(world.StepUntil([&] {
        Workers::Finish();
        return std::ranges::all_of(views, &ModelView::IsShown);
    }));
    for (ModelView* one : views) one->Stand(Mat4(1), Mat4(1));
    for (int i = 0; i < 30; ++i) world.Step(1 / 20.f);

    std::array<int, 3> moved{};
    for (int frame = 0; frame < 30; ++frame) {
        std::array<Quat, 3> before;
        const auto turn = [&](size_t i) { return views[i]->GetObject().Find("top")->transform.Rotation(); };
        for (size_t i = 0; i < 3; ++i) before[i] = turn(i);
        world.Step(1 / 20.f);
        int inFrame = 0;
        for (size_t i = 0; i < 3; ++i)
            if (turn(i) != before[i]) ++moved[i], ++inFrame;
        EXPECT_LE(inFrame, 1);
    }
    EXPECT_THAT(moved, testing::Each(testing::Ge(9)));
    SetAssetReader(nullptr);
}
