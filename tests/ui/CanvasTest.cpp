// What a canvas shows after something on it has changed.
#include "engine/ui/Canvas.h"

#include <gtest/gtest.h>

#include "engine/core/Assets.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Camera.h"
#include "engine/render/Pictures.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Holes.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

using namespace engine;

namespace {

// Ten units of the design are one pixel.
struct CanvasTest : testing::Test {
    Screen screen{{.width = 108, .height = 192, .headless = true}};
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Test");

    // The columns of the middle row that are lit.
    std::pair<int, int> LitColumns() {
        world.Step(0.01f);
        const Image image = screen.Capture();
        screen.Present();
        int first = -1, last = -1;
        for (int x = 0; x < image.width; ++x) {
            if (image.pixels[size_t(96 * image.width + x) * 4] < 128) continue;
            if (first < 0) first = x;
            last = x;
        }
        return {first, last};
    }
};

struct Unpaintable : Graphic {
    void Build(Mesh&) override { throw std::runtime_error("no paint"); }
};

}  // namespace

TEST_F(CanvasTest, AChangedPlaceIsShown) {
    BuildObject("<Canvas><Panel name='box' at='left' size='200 200'/></Canvas>", scene)
        .AddChild("broken")
        .Add<Unpaintable>();
    Transform& box = world.FindByName("box")->transform;
    using Columns = std::pair<int, int>;
    EXPECT_EQ(LitColumns(), Columns(0, 19));
    box.SetAnchors({1, 0.5f}, {1, 0.5f});
    EXPECT_EQ(LitColumns(), Columns(-1, -1));
    box.SetPivot({1, 0.5f});
    EXPECT_EQ(LitColumns(), Columns(88, 107));
    box.SetSizeDelta({400, 200});
    EXPECT_EQ(LitColumns(), Columns(68, 107));
    box.SetLocalScale(0.5f);
    EXPECT_EQ(LitColumns(), Columns(88, 107));
    world.FindByName("box")->SetActive(false);
    EXPECT_EQ(LitColumns(), Columns(-1, -1));
}

TEST_F(CanvasTest, ASoftMaskStaysWholeAtTheWindowsEdge) {
    BuildObject("<Canvas><Mask softness='200' at='left' size='600 400'><Panel/></Mask></Canvas>", scene);
    using Columns = std::pair<int, int>;
    EXPECT_EQ(LitColumns(), Columns(0, 49));
}

// Such as the picture of a card that is scrolled out of its list.
TEST_F(CanvasTest, AMaskOutsideOfAnotherShowsNothingOfItsEdge) {
    BuildObject("<Canvas><Mask at='left' size='300 400'>"
                "<Mask radius='20' at='left' pos='505 0' size='400 200'><Panel/></Mask></Mask></Canvas>",
                scene);
    world.Step(0.01f);
    const Image image = screen.Capture();
    for (int x = 0; x < image.width; ++x) EXPECT_EQ(image.At(x, 96)[0], image.At(0, 0)[0]) << x;
}

// Ten units before it the camera sees 17.8 units of height, 10 of width: a box of 2 units takes a fifth of the row.
TEST_F(CanvasTest, ACameraSeesWhatStandsInTheWorld) {
    BuildObject("<Canvas space='World' size='2 2'><Panel/></Canvas>", scene);
    using Columns = std::pair<int, int>;
    EXPECT_EQ(LitColumns(), Columns(-1, -1));
    Object& eye = BuildObject("<Camera fieldOfView='83.27'/>", scene);
    eye.transform.SetLocalPosition({0, 0, -10});
    EXPECT_EQ(LitColumns(), Columns(43, 64));
    eye.transform.SetLocalPosition({-2, 0, -10});
    EXPECT_NEAR(LitColumns().first, 65, 1);
    EXPECT_NEAR(eye.Get<Camera>()->ToPixels({-2, 0, 0}).x, 54, 0.01);
    eye.SetActive(false);
    EXPECT_EQ(LitColumns(), Columns(-1, -1));
}

// Views that fade as one picture.
TEST_F(CanvasTest, CanvasesMayShareATarget) {
    const auto target = std::make_shared<RenderTexture>(108, 192);
    for (const char* side : {"left", "right"})
        BuildObject(std::string("<Canvas><Panel at='") + side + "' size='200 1920'/></Canvas>", scene)
            .Get<Canvas>()
            ->SetTarget(target);
    world.Step(0.01f);
    const Image image = target->Read();
    for (const int x : {5, 102}) EXPECT_GT(image.At(x, 96)[3], 128) << x;
    EXPECT_EQ(image.At(54, 96)[3], 0);
}

TEST_F(CanvasTest, AtTheEndOfAFrameItsPictureIsThere) {
    BuildObject("<Canvas><Panel/></Canvas>", scene);
    RenderTexturePtr picture;
    const auto take = [&]() -> Task<> {
        co_await EndOfFrame();
        picture = Grab();
    };
    take();
    world.Step(0.01f);
    ASSERT_TRUE(picture);
    EXPECT_GT(picture->Read().At(50, 50)[0], 128);
}

TEST_F(CanvasTest, PicturesStandAmongLetters) {
    Text& text = *BuildObject("<Canvas><Text name='line' at='left' size='1000 200' fontSize='200' color='#000000' "
                              "tags='true'/></Canvas>", scene).GetInChildren<Text>()[0];
    using Columns = std::pair<int, int>;
    EXPECT_EQ(LitColumns(), Columns(-1, -1));
    text.SetText("<sprite name=\"pictures/missing\">");
    const auto shown = [&] {
        world.Step(0.01f);
        Pictures::Finish();
        for (int i = 0; i < 30; ++i) world.Step(0.01f);
        return LitColumns();
    };
    const Columns first = shown();
    EXPECT_NEAR(first.second - first.first, 23, 3);  // as high as the letters
    text.SetText("ll<sprite name=\"pictures/missing\">");
    EXPECT_GT(shown().first, first.first + 5);
    text.SetVisible(2);
    EXPECT_EQ(shown(), Columns(-1, -1));
    text.SetText("");
    text.SetVisible(-1);
    EXPECT_EQ(shown(), Columns(-1, -1));
}

TEST_F(CanvasTest, NothingIsDrawnBehindABackdropThatIsFullyThere) {
    Object& back = BuildObject("<Canvas order='1'><Panel/></Canvas>", scene);
    Object& front = BuildObject("<Canvas order='2'><CanvasGroup><Panel add='Backdrop'/></CanvasGroup></Canvas>", scene);
    BuildObject("<Canvas order='3'><Panel/></Canvas>", scene);
    int drawn = 0;
    back.Get<Canvas>()->Drawing.Subscribe([&](const View&) { ++drawn; });
    const auto isBackDrawn = [&] {
        drawn = 0;
        world.Step(0.01f);
        return drawn > 0;
    };
    EXPECT_FALSE(isBackDrawn());
    CanvasGroup& group = *front.GetInChildren<CanvasGroup>()[0];
    group.SetAlpha(0.99f);
    EXPECT_TRUE(isBackDrawn());
    group.SetAlpha(1);
    EXPECT_FALSE(isBackDrawn());
    front.SetActive(false);
    EXPECT_TRUE(isBackDrawn());
}

TEST_F(CanvasTest, APictureLooksTheSameWithoutItsHoles) {
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path != "pictures/ring.png") return {};
        Image ring(700, 900);
        for (int y = 0; y < ring.height; ++y)
            for (int x = 0; x < ring.width; ++x)
                if (std::abs(std::hypot(x - 350, y - 450) - 250) < 20) std::fill_n(ring.At(x, y), 4, uint8_t(255));
        return ring.EncodePng();
    });
    Object& picture = BuildObject("<Canvas><Picture sprite='pictures/ring' fit='Cover' fill='-80'/></Canvas>", scene);
    const auto capture = [&] {
        Pictures::Finish();
        world.Step(1);
        Image image = screen.Capture();
        screen.Present();
        return image.pixels;
    };
    capture();  // it fades in
    const auto whole = capture();
    EXPECT_GT(std::ranges::count(whole, 255), screen.Size().x * screen.Size().y * 1.05f);  // not only the ground's alpha
    Graphic& graphic = *picture.GetInChildren<Picture>().front();
    graphic.GetObject().Add<Holes>();
    graphic.MarkChanged();
    EXPECT_EQ(capture(), whole);
    SetAssetReader(nullptr);
}
