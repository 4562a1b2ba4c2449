#include <gtest/gtest.h>

#include <fstream>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/render/Draw.h"
#include "engine/render/LargePicture.h"
#include "engine/render/Pictures.h"
#include "engine/render/Screen.h"
#include "engine/render/SmallDrawing.h"

using namespace engine;

namespace {

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white, black{0, 0, 0, 1};

std::string Png(int width, int height, const Color& color) {
    Image image(width, height);
    Color8 pixel = color;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            uint8_t* at = image.At(x, y);
            at[0] = pixel.r, at[1] = pixel.g, at[2] = pixel.b, at[3] = pixel.a;
        }
    return image.EncodePng();
}

class Render : public testing::Test {
  protected:
    Screen _screen{{.width = 100, .height = 100, .headless = true}};
    View _view = View::Flat({{0, 0}, {100, 100}});
    Mesh _mesh;
    Batch _batch;

    void SetUp() override { Clear(_view, black); }

    // Compares with a little room for rounding.
    void ExpectPixel(int x, int y, const Color& expected, int tolerance = 2) {
        Image image = _screen.Capture();
        const uint8_t* pixel = image.At(x, y);
        Color8 color = expected;
        EXPECT_TRUE(std::abs(pixel[0] - color.r) <= tolerance && std::abs(pixel[1] - color.g) <= tolerance &&
                    std::abs(pixel[2] - color.b) <= tolerance)
            << "at " << x << ", " << y << " is " << int(pixel[0]) << " " << int(pixel[1]) << " " << int(pixel[2]);
    }
};

TEST_F(Render, BoxesHaveRoundedCornersBordersAndSoftEdges) {
    _mesh.AddBox({{10, 10}, {50, 50}}, {.color = red, .radius = 20});
    _mesh.AddBox({{60, 10}, {90, 40}}, {.color = green, .radius = Corners(0, 0, 15, 0)});
    _mesh.AddBox({{10, 60}, {40, 90}}, {.color = blue, .border = 4});
    _mesh.AddBox({{60, 60}, {90, 90}}, {.color = white, .softness = 8});
    _batch.Add(_mesh);
    Draw(_batch, _view);
    ExpectPixel(30, 30, red);
    ExpectPixel(12, 12, black);  // cut by the corner
    ExpectPixel(61, 11, green);  // this corner is square
    ExpectPixel(88, 38, black);  // this one is not
    ExpectPixel(12, 75, blue);
    ExpectPixel(25, 75, black);  // inside the ring
    ExpectPixel(75, 75, white);
    ExpectPixel(60, 75, {0.53f, 0.53f, 0.53f, 1}, 12);  // half faded at the edge
    ExpectPixel(55, 75, {0.1f, 0.1f, 0.1f, 1}, 15);     // and reaching beyond it
}

// Boxes are drawn together, before pictures that they don't touch.
TEST_F(Render, ABoxThatMovesOntoAnEarlierPictureCoversIt) {
    const auto picture = std::make_shared<Texture>(*Image::Decode(Png(4, 4, green)));
    Mesh box, sprite;
    box.AddBox({{0, 0}, {30, 30}}, {.color = red});
    sprite.AddSprite({{50, 0}, {90, 40}}, Sprite(picture));
    _batch.Add(box);
    _batch.Add(sprite, picture);
    const Batch::Part last = _batch.Add(box);
    Draw(_batch, _view);
    ExpectPixel(60, 20, green);
    Mat4 away(1);
    away[3] = {50, 0, 0, 1};
    ASSERT_TRUE(_batch.Replace(last, box, away));
    Clear(_view, black);
    Draw(_batch, _view);
    ExpectPixel(60, 20, red);
    ExpectPixel(85, 35, green);
}

TEST_F(Render, WhatIsSolidCoversWhatLiesBehindAndNothingElse) {
    Image image(400, 400);
    for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = i % 4 == 1 || i % 4 == 3 ? 255 : 0;
    const auto solid = std::make_shared<LargePicture>(MakeLevels(image, Filter::Scaled));
    for (int y = 150; y < 250; ++y)
        for (int x = 150; x < 250; ++x) image.At(x, y)[3] = 0;
    const auto holed = std::make_shared<LargePicture>(MakeLevels(image, Filter::Scaled));
    constexpr Color half{1, 1, 1, 0.5f}, yellow{1, 1, 0, 1};
    const auto multiplied = std::make_shared<const Material>("Standard", Blend::Multiply);
    const struct {
        const char* what;
        std::shared_ptr<LargePicture> picture;
        Vertex like;
        Color tint, expected;
        MaterialPtr material;
        std::optional<Clip> clip;
    } cases[] = {
        {"a picture", solid, {}, white, green},
        {"with a hole", holed, {}, white, red},
        {"a plain surface", nullptr, {.color = green}, white, green},
        {"half clear", solid, {.color = half}, white, {0.5f, 0.5f, 0}},
        {"half clear as a whole", solid, {}, half, {0.5f, 0.5f, 0}},
        {"light", solid, {.glow = 255}, white, yellow},
        {"multiplied", solid, {}, white, black, multiplied},
        {"in a soft clip", solid, {}, white, {0.5f, 0.5f, 0}, nullptr, Clip{{{0, 0}, {100, 100}}, 0, 100}},
        {"in one whose edge is far away", solid, {}, white, green, nullptr, Clip{{{-50, -50}, {150, 150}}, 0, 50}},
    };
    Mesh ground;
    ground.AddBox({{0, 0}, {100, 100}}, {.color = red});
    for (const auto& [what, picture, like, tint, expected, material, clip] : cases) {
        SCOPED_TRACE(what);
        Batch batch;
        batch.Add(ground);
        Mesh mesh;
        Vertex vertex = like;
        if (picture) vertex.fill = Fill::Picture;
        mesh.AddQuad({{0, 0}, {100, 100}}, {{0, 0}, {1, 1}}, vertex);
        Batch above;
        above.SetClip(clip);
        above.Add(mesh, picture, material);
        Clear(_view, black);
        Draw(batch, _view);
        Draw(above, _view, tint);
        ExpectPixel(50, 50, expected, 4);
    }
}

TEST_F(Render, WhatWasClearAppearsInItsPlace) {
    Mesh clear, box, last;
    clear.AddBox({{0, 0}, {60, 60}}, {.color = green.WithAlpha(0)});
    box.AddBox({{0, 0}, {60, 60}}, {.color = green});
    last.AddBox({{30, 30}, {90, 90}}, {.color = blue});
    const Batch::Part part = _batch.Add(clear);
    _batch.Add(last);
    Draw(_batch, _view);
    ExpectPixel(10, 10, black);
    ASSERT_TRUE(_batch.Replace(part, box));
    Draw(_batch, _view);
    ExpectPixel(10, 10, green);
    ExpectPixel(45, 45, blue);
}

TEST_F(Render, OnePageIsOneDrawUntilATextureOrClipChanges) {
    auto picture = std::make_shared<Texture>(Image(4, 4)), other = std::make_shared<Texture>(Image(4, 4));
    Mesh box, sprite;
    box.AddBox({{0, 0}, {10, 10}}, {.color = red});
    sprite.AddSprite({{0, 0}, {10, 10}}, Sprite(picture));
    _batch.Add(box);
    _batch.Add(sprite, picture);
    _batch.Add(box);
    EXPECT_EQ(_batch.DrawCount(), 1);
    _batch.Add(sprite, other);
    EXPECT_EQ(_batch.DrawCount(), 2);
    _batch.SetClip(Clip{{{0, 0}, {5, 5}}});
    _batch.Add(box);
    EXPECT_EQ(_batch.DrawCount(), 3);
}

TEST_F(Render, ClipsCutWhatFollows) {
    _mesh.AddBox({{0, 0}, {100, 100}}, {.color = red});
    _batch.SetClip(Clip{{{10, 10}, {40, 40}}});
    _batch.Add(_mesh);
    _batch.SetClip(Clip{{{50, 50}, {90, 90}}, 20});
    _batch.Add(_mesh);
    _batch.SetClip(Clip{{{60, -10}, {110, 30}}, 20});
    _batch.Add(_mesh);
    Draw(_batch, _view);
    ExpectPixel(11, 11, red);
    ExpectPixel(9, 11, black);
    ExpectPixel(39, 39, red);
    ExpectPixel(41, 39, black);
    ExpectPixel(70, 70, red);
    ExpectPixel(52, 52, black);  // the second is round
    ExpectPixel(99, 29, black);  // and so is what can be seen of the third
    ExpectPixel(98, 2, red);
}

TEST_F(Render, PartsAreReplacedInPlace) {
    _mesh.AddBox({{0, 0}, {20, 20}}, {.color = red});
    _batch.Add(_mesh);
    auto part = _batch.Add(_mesh, nullptr, nullptr, glm::mat4(1), green);
    Draw(_batch, _view);
    ExpectPixel(10, 10, black);  // red times green
    Mat4 away(1);
    away[3] = {50, 50, 0, 1};
    EXPECT_TRUE(_batch.Replace(part, _mesh, away));
    Draw(_batch, _view);
    ExpectPixel(60, 60, red);
    EXPECT_FALSE(_batch.Replace(part, Mesh()));

    // Other contents than at first: the corners get round.
    Mesh square, round;
    square.AddQuad({{0, 0}, {40, 40}}, {}, {.color = red});
    round.AddBox({{2, 2}, {38, 38}}, {.color = green, .radius = 18});
    _batch.Clear();
    part = _batch.Add(square);
    Clear(_view, black);
    Draw(_batch, _view);
    ExpectPixel(4, 4, red);
    EXPECT_TRUE(_batch.Replace(part, round));
    Clear(_view, black);
    Draw(_batch, _view);
    ExpectPixel(20, 20, green);
    ExpectPixel(4, 4, black);
}

TEST_F(Render, LightAddsAndCoversNothing) {
    _mesh.AddBox({{0, 0}, {100, 100}}, {.color = {0.5f, 0, 0, 1}});
    _mesh.AddBox({{0, 0}, {100, 100}}, {.color = {0.25f, 0.5f, 0, 1}, .glow = 1});
    _batch.Add(_mesh);
    Draw(_batch, _view);
    ExpectPixel(50, 50, {0.75f, 0.5f, 0, 1});
}

TEST_F(Render, EverythingSurvivesALostContext) {
    Image image(8, 8);
    for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = i % 4 == 1 || i % 4 == 3 ? 255 : 0;
    auto texture = std::make_shared<Texture>(image);
    auto target = std::make_shared<RenderTexture>(100, 100);
    _mesh.AddSprite({{0, 0}, {100, 100}}, Sprite(texture));
    _batch.Add(_mesh, texture);
    auto draw = [&] {
        Draw(_batch, View::Flat({{0, 0}, {100, 100}}, target));
        Blit(target, View());
        ExpectPixel(50, 50, green);
    };
    draw();
    int before = target->Generation();
    _screen.LoseContext();
    EXPECT_NE(target->Generation(), before);
    ExpectPixel(50, 50, black);
    draw();
}

TEST_F(Render, PicturesArriveByAddress) {
    std::atomic<int> tries = 0;
    SetAssetReader([&](std::string_view path) -> std::optional<std::string> {
        if (path == "pictures/nowhere.png") ++tries;
        if (path == "pictures/small.png") return Png(20, 10, red);
        if (path == "pictures/other.png") return Png(30, 30, blue);
        if (path == "pictures/large.png") return Png(500, 20, green);
        if (path == "pictures/damaged.png") return "\x89PNG but no more";
        return {};
    });
    std::vector<std::string> log;
    SetLogSink([&](LogLevel, std::string_view line) { log.emplace_back(line); });
    auto small = Pictures::Load("pictures/small"), other = Pictures::Load("pictures/other");
    auto large = Pictures::Load("pictures/large"), damaged = Pictures::Load("pictures/damaged");
    auto nowhere = Pictures::Load("pictures/nowhere");
    EXPECT_TRUE(small->IsLoading());
    EXPECT_EQ(Pictures::Load("pictures/small"), small);
    Pictures::Finish();
    EXPECT_EQ(log.size(), 2u);

    // It isn't looked for again until it may have been downloaded.
    nowhere = Pictures::Load("pictures/nowhere");
    Pictures::Finish();
    EXPECT_EQ(tries, 1);
    SetAssetReader([](std::string_view) { return Png(7, 7, red); });
    auto found = Pictures::Load("pictures/nowhere");
    Pictures::Finish();
    EXPECT_EQ(found->size, Vec2(7, 7));

    // An update has changed it.
    SetAssetReader([](std::string_view) { return Png(9, 9, red); });
    Pictures::Forget();
    auto changed = Pictures::Load("pictures/nowhere");
    Pictures::Finish();
    EXPECT_EQ(changed->size, Vec2(9, 9));
    SetLogSink(nullptr);
    SetAssetReader(nullptr);

    EXPECT_EQ(small->size, Vec2(20, 10));
    EXPECT_EQ(small->texture, other->texture);
    EXPECT_NE(small->texture, large->texture);
    EXPECT_EQ(log.size(), 2u);
    EXPECT_TRUE(damaged->texture && nowhere->texture);
    EXPECT_TRUE(damaged->IsMissing() && nowhere->IsMissing());
    EXPECT_FALSE(small->IsMissing() || found->IsMissing());

    _mesh.AddSprite({{0, 0}, {50, 50}}, *small);
    _mesh.AddSprite({{50, 0}, {100, 50}}, *other);
    _batch.Add(_mesh, small->texture);
    Draw(_batch, _view);
    ExpectPixel(1, 1, red);
    ExpectPixel(49, 49, red);
    ExpectPixel(51, 49, blue);
    ExpectPixel(99, 1, blue);
}

TEST_F(Render, APictureMayLieOverAnother) {
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path == "pictures/below.png") return Png(500, 300, red);
        if (path == "pictures/above.png") return Png(500, 300, {0, 0, 1, 0.2f});
        if (path == "pictures/other.png") return Png(300, 500, blue);
        return {};
    });
    std::vector<std::string> log;
    SetLogSink([&](LogLevel, std::string_view line) { log.emplace_back(line); });
    const SpritePtr both = Pictures::Load("pictures/below + pictures/above");
    Pictures::Finish();
    EXPECT_EQ(log.size(), 0u);
    const SpritePtr wrong = Pictures::Load("pictures/below + pictures/other");
    Pictures::Finish();
    EXPECT_EQ(log.size(), 1u);
    EXPECT_EQ(wrong->size, both->size);
    SetLogSink(nullptr);
    SetAssetReader(nullptr);
    _mesh.AddSprite({{0, 0}, {100, 100}}, *both);
    _batch.Add(_mesh, both->texture);
    Draw(_batch, _view);
    ExpectPixel(50, 50, {0.8f, 0, 0.2f});
}

TEST_F(Render, LargePicturesReachTheCardInSlices) {
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path == "pictures/slices.png" || path == "pictures/whole.png") return Png(500, 300, green);
        return {};
    });
    const SpritePtr large = Pictures::Load("pictures/slices");
    Workers::Finish();
    ExpectPixel(50, 50, black);  // only now there is a card
    int frames = 1;
    for (; !Pictures::Update(40'000); ++frames) ASSERT_TRUE(large->IsLoading() && frames < 10);
    EXPECT_EQ(frames, 5);  // 200,000 pixels with its smaller copies
    _mesh.AddSprite({{0, 0}, {100, 100}}, *large);
    _batch.Add(_mesh, large->texture);
    Draw(_batch, _view);
    ExpectPixel(50, 1, green);
    ExpectPixel(50, 50, green);
    ExpectPixel(50, 99, green);
    _screen.LoseContext();
    Clear(_view, black);
    Draw(_batch, _view);
    ExpectPixel(50, 99, green);  // decoded again

    // With a card, the thread that decodes a picture takes it there.
    const SpritePtr whole = Pictures::Load("pictures/whole");
    Workers::Finish();
    EXPECT_EQ(Pictures::Update(1), 1);
    Batch batch;
    batch.Add(_mesh, whole->texture);
    Clear(_view, black);
    Draw(batch, _view);
    ExpectPixel(50, 50, green);
    SetAssetReader(nullptr);
}

TEST_F(Render, LargePicturesKnowWhereThereIsSomethingToSee) {
    Image image(320, 200);
    image.At(100, 10)[3] = image.At(131, 195)[3] = 1;
    const LargePicture picture(MakeLevels(std::move(image), Filter::Scaled));
    const auto square = [](Vec2 low, Vec2 high) { return Box{low / Vec2(320, 200), high / Vec2(320, 200)}; };
    EXPECT_EQ(picture.Filled(), (std::vector{square({64, 0}, {128, 64}),
                                             square({64, 128}, {128, 192}),  // its smallest copy mixes in the neighbour
                                             square({128, 128}, {192, 192}), square({64, 192}, {128, 200}),
                                             square({128, 192}, {192, 200})}));
}

TEST_F(Render, PicturesStaySmoothWhenTheyAreShownSmall) {
    Image stripes(400, 400);
    for (size_t i = 0; i < stripes.pixels.size(); ++i) stripes.pixels[i] = i % 4 == 3 || (i / 4 + 1) % 4 > 1 ? 255 : 0;
    const PictureLevels levels = MakeLevels(std::move(stripes), Filter::Scaled);
    for (const TexturePtr& picture :
         {TexturePtr(std::make_shared<LargePicture>(levels)), std::make_shared<Texture>(levels, Filter::Scaled)}) {
        Mesh mesh;
        mesh.AddSprite({{0, 0}, {100, 100}}, Sprite(picture));
        Batch batch;
        batch.Add(mesh, picture);
        Draw(batch, _view);
        ExpectPixel(50, 50, {0.5f, 0.5f, 0.5f});
        Draw(batch, View::Flat({{0, 0}, {25, 25}}));
        ExpectPixel(49, 50, white);  // as it is
        ExpectPixel(51, 50, black);
    }
}

TEST_F(Render, ATinyPictureHasFewerSmallerCopies) {
    const auto picture = std::make_shared<Texture>(*Image::Decode(Png(4, 2, green)), Filter::Scaled);
    _mesh.AddSprite({{0, 0}, {40, 40}}, Sprite(picture));
    _batch.Add(_mesh, picture);
    Draw(_batch, _view);
    ExpectPixel(20, 20, green);
}

TEST_F(Render, ASmallDrawingShowsItsLatestContentInItsPlace) {
    const auto drawing = std::make_shared<SmallDrawing>(Vec2(10, 10), Box{{0, 0}, {200, 200}});
    Mesh ground, above;
    ground.AddBox({{0, 0}, {100, 100}}, {.color = black});
    above.AddBox({{80, 0}, {100, 100}}, {.color = blue});
    _mesh.AddSprite({{0, 0}, {100, 100}}, Sprite(drawing));
    _batch.Add(ground);
    _batch.Add(_mesh, drawing);
    Batch last;
    last.Add(above);
    for (const auto& [left, color] : {std::pair(0.f, green), {100.f, red}}) {
        Mesh half;
        half.AddBox({{left, 0}, {left + 100, 200}}, {.color = color});
        drawing->Show(half, nullptr);
        Draw(_batch, _view);
        Draw(last, _view);
        ExpectPixel(20, 50, left == 0 ? color : black);
        ExpectPixel(70, 50, left == 0 ? black : color);
        ExpectPixel(90, 50, blue);
    }
}

TEST_F(Render, ABandLiesInSpace) {
    const View space{.matrix = glm::perspective(1.0f, 1.0f, 0.1f, 100.0f) * glm::translate(Mat4(1), Vec3(0, 0, -10))};
    Mesh::BandPoint band[] = {{{-1, 0, 0}, {1, 0, 0}, red}, {{-1, 3, 0}, {1, 3, 0}, red}};
    _mesh.AddBand(band);
    _batch.Add(_mesh);
    Draw(_batch, space);
    Vec2 inside = space.ToPixels({0.9f, 1, 0}), outside = space.ToPixels({1.2f, 1, 0});
    ExpectPixel(int(inside.x), int(inside.y), red);
    ExpectPixel(int(outside.x) + 1, int(outside.y), black);
}

TEST_F(Render, InSpaceWhatComesLaterLiesAboveAlsoBesideTheOther) {
    const View space{.matrix = glm::perspective(1.0f, 1.0f, 0.1f, 100.0f) * glm::translate(Mat4(1), Vec3(0, 0, -10))};
    const auto picture = std::make_shared<Texture>(*Image::Decode(Png(4, 4, green)));
    Mesh far, near;
    far.AddSprite({{2, -1}, {4, 1}}, Sprite(picture));
    near.AddBox({{1, -0.4f}, {1.9f, 0.4f}}, {.color = red});
    _batch.Add(near);
    _batch.Add(far, picture);
    _batch.Add(near, nullptr, nullptr, glm::translate(Mat4(1), Vec3(0, 0, 5)));
    Draw(_batch, space);
    for (const auto& [place, color] : {std::pair(Vec3(1.5f, 0, 5), red), {{3, 0.9f, 0}, green}}) {
        const Vec2 pixel = space.ToPixels(place);
        ExpectPixel(int(pixel.x), int(pixel.y), color);
    }
}

TEST_F(Render, AShadersValueChangesWithoutANewBatch) {
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path == "shaders/Plain.glsl") return "uniform vec4 _Tone;\nvec4 Shade() { return _Tone; }";
        return {};
    });
    ShaderValue tone(Vec4(1, 0, 0, 1));
    Material material("Plain");
    material.Set("_Tone", tone);
    Material other("Plain");
    other.Set("_Tone", Vec4(1, 0, 0, 1));
    Mesh half;
    half.AddBox({{0, 0}, {50, 100}}, {});
    _mesh.AddBox({{50, 0}, {100, 100}}, {});
    _batch.Add(half, nullptr, std::make_shared<const Material>(material));
    _batch.Add(_mesh, nullptr, std::make_shared<const Material>(other));
    const auto show = [&] {
        Clear(_view, black);
        Draw(_batch, _view);
    };
    show();
    ExpectPixel(25, 50, red);
    _screen.Present();
    tone.Set(Vec4(0, 0, 1, 1));
    show();
    ExpectPixel(25, 50, blue);
    ExpectPixel(75, 50, red);  // equal once, but not the same
    SetAssetReader(nullptr);
}

TEST_F(Render, ABrokenShaderIsReplacedByTheStandardOne) {
    _mesh.AddBox({{0, 0}, {100, 100}}, {.color = red});
    _batch.Add(_mesh, nullptr, std::make_shared<Material>("NoSuchShader"));
    Draw(_batch, _view);
    ExpectPixel(50, 50, red);
}

TEST_F(Render, BlurKeepsTheMeanAndSpreadsEdges) {
    _mesh.AddBox({{0, 0}, {50, 100}}, {.color = white});
    _batch.Add(_mesh);
    auto picture = std::make_shared<RenderTexture>(100, 100);
    Draw(_batch, View::Flat({{0, 0}, {100, 100}}, picture));
    Blit(Blurred(picture, 16), View(), Material("Copy", Blend::Replace));
    ExpectPixel(5, 50, white, 12);
    ExpectPixel(50, 50, {0.5f, 0.5f, 0.5f, 1}, 20);
    ExpectPixel(95, 50, black, 12);
}

TEST(ImageTest, PngGoesBothWaysWithTheFirstRowBelow) {
    Image image(3, 2);
    image.At(1, 0)[0] = 200, image.At(1, 0)[3] = 128;
    auto again = Image::Decode(image.EncodePng());
    ASSERT_TRUE(again);
    EXPECT_EQ(again->pixels, image.pixels);
    EXPECT_FALSE(Image::Decode("no picture"));
    EXPECT_FALSE(Image::Decode(image.EncodePng().substr(0, 60)));
}

TEST(ImageTest, APhotographTakesItsClearPartsFromThePictureBehindIt) {
    const std::string grey(  // 8 x 8
        "\377\330\377\340\000\020\112\106\111\106\000\001\001\000\000\001\000\001\000\000\377\333\000\103\000\120"
        "\067\074\106\074\062\120\106\101\106\132\125\120\137\170\310\202\170\156\156\170\365\257\271\221\310\377"
        "\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377\377"
        "\377\377\377\377\377\377\377\377\377\377\377\377\300\000\013\010\000\010\000\010\001\001\021\000\377\304"
        "\000\024\000\001\000\000\000\000\000\000\000\000\000\000\000\000\000\000\000\002\377\304\000\024\020\001"
        "\000\000\000\000\000\000\000\000\000\000\000\000\000\000\000\000\377\332\000\010\001\001\000\000\077\000"
        "\117\377\331",
        159);
    Image mask(8, 8);
    mask.At(2, 5)[0] = mask.At(2, 5)[1] = mask.At(2, 5)[2] = 128;
    for (size_t i = 3; i < mask.pixels.size(); i += 4) mask.pixels[i] = 255;
    const std::optional<Image> plain = Image::Decode(grey), cut = Image::Decode(grey + mask.EncodePng());
    ASSERT_TRUE(plain && cut);
    EXPECT_EQ(plain->At(2, 5)[3], 255);
    EXPECT_EQ(cut->At(2, 5)[3], 128);
    EXPECT_EQ(cut->At(3, 5)[3], 0);
    EXPECT_EQ(cut->At(2, 5)[0], plain->At(2, 5)[0]);
    EXPECT_FALSE(Image::Decode(grey + Image(4, 8).EncodePng()));
    std::string damaged = grey;
    damaged.replace(damaged.find("\377\304") + 5, 16, 16, '\377');  // more codes than a table has room for
    EXPECT_FALSE(Image::Decode(damaged));
    EXPECT_FALSE(Image::Decode(grey.substr(0, grey.size() - 3))) << "cut off";
}

TEST(ImageTest, ASmallFileOfAHugePictureIsRefusedBeforeItTakesMemory) {
    std::string png = Image(3, 2).EncodePng();
    png.replace(16, 8, std::string("\0\0\x20\0\0\0\x20\0", 8));  // width and height
    png.replace(29, 4, "\x72\xaa\xca\x59");                      // and their checksum
    std::string fault;
    EXPECT_FALSE(Image::Decode(png, &fault));
    EXPECT_EQ(fault, "too large, 8192 x 8192 pixels");
}

}  // namespace
