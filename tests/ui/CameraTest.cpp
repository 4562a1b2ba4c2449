// What cameras show of the world, and who answers to a finger there. All boxes are 2 units wide, seen from 10 away.
#include "engine/ui/Camera.h"

#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Ui.h"

using namespace engine;

namespace {

struct Tint : Component, CameraEffect {
    Color color;
    void Render(const TexturePtr& picture, const View& view) override {
        Material material("Standard");
        Blit(picture, view, material);
        Mesh mesh;
        mesh.AddBox({{-1, -1}, {1, 1}}, {.color = color});
        Batch batch;
        batch.Add(mesh);
        Draw(batch, {.matrix = Mat4(1), .target = view.target, .area = view.area});
    }
};

struct CameraTest : testing::Test {
    Screen screen{{.width = 100, .height = 100, .headless = true}};
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Test");

    Object& Box(const char* color, Vec3 place, int layer = 0) {
        Object& box = BuildObject(Join("<Canvas space='World' size='2 2' layer='", layer, "'><Panel color='", color,
                                       "'/></Canvas>"), scene);
        box.transform.SetLocalPosition(place);
        return box;
    }
    Camera& Eye(const char* settings) {
        Object& eye = BuildObject(Join("<Camera perspective='false' height='10' ", settings, "/>"), scene);
        eye.transform.SetLocalPosition({0, 0, -10});
        return *eye.Get<Camera>();
    }
    std::string At(int x, int y) {
        const uint8_t* pixel = _picture.At(x, y);
        const std::string names[] = {"black", "red", "green", "yellow", "blue", "purple", "cyan", "white"};
        return names[(pixel[0] > 127) + 2 * (pixel[1] > 127) + 4 * (pixel[2] > 127)];
    }
    void Show() {
        world.Step(0.01f);
        _picture = screen.Capture();
        screen.Present();
    }
    Object* Hit(Vec2 point) {
        const auto hits = ui.FindHits(point);
        return hits.empty() ? nullptr : hits[0]->GetObject().Parent();
    }

    Image _picture{1, 1};
};

}  // namespace

TEST_F(CameraTest, EachShowsItsLayersInItsPartOfTheWindow) {
    Box("#FF0000", {0, 0, 0}, 3);
    Box("#00FF00", {0, 0, 0}, 4);
    Eye("layers='3' part='0 0 0.5 0.5'");
    Camera& right = Eye("layers='4' part='0.5 0 1 1' clear='#0000FF'");
    Show();
    EXPECT_EQ(At(25, 25), "red");
    EXPECT_EQ(At(75, 50), "green");
    EXPECT_EQ(At(75, 90), "blue");
    EXPECT_EQ(At(25, 75), "black");
    right.SetLayers({3, 4});
    right.SetHeight(2);
    Show();
    EXPECT_EQ(At(75, 90), "green");
}

TEST_F(CameraTest, TheOrderCanChange) {
    Box("#FF0000", {0, 0, 0}, 1);
    Box("#00FF00", {0, 0, 0}, 2);
    Camera& red = Eye("layers='1'");
    Eye("layers='2'");
    Show();
    EXPECT_EQ(At(50, 50), "green");
    red.SetOrder(1);
    Show();
    EXPECT_EQ(At(50, 50), "red");
}

TEST_F(CameraTest, EffectsChangeItsPictureOneAfterTheOther) {
    Box("#FF0000", {0, 0, 0});
    Camera& eye = Eye("part='0 0 0.5 1'");
    Tint &blue = eye.GetObject().Add<Tint>(), &green = eye.GetObject().Add<Tint>();
    blue.color = {0, 0, 1, 1};
    green.color = {0, 1, 0, 1};
    Show();
    EXPECT_EQ(At(25, 50), "green");
    EXPECT_EQ(At(75, 50), "black");
    green.SetEnabled(false);
    Show();
    EXPECT_EQ(At(25, 50), "blue");
    eye.GetObject().Remove(blue);
    Show();
    EXPECT_EQ(At(25, 50), "red");
}

TEST_F(CameraTest, FingersMeetWhatTheCamerasShow) {
    Object& back = Box("#FF0000", {0, 0, 0});
    Object& front = Box("#00FF00", {1, 0, 0});
    EXPECT_EQ(Hit({50, 50}), nullptr);
    for (const char* perspective : {"false", "true"}) {
        Camera& eye = Eye(Join("perspective='", perspective, "' fieldOfView='53.13'").c_str());
        EXPECT_EQ(Hit({45, 50}), &back);
        EXPECT_EQ(Hit({55, 50}), &front);
        EXPECT_EQ(Hit({75, 50}), nullptr);
        front.transform.SetLocalAngles({0, 60, 0});  // half as wide
        EXPECT_EQ(Hit({52, 50}), &back);
        EXPECT_EQ(Hit({62, 50}), &front);
        front.transform.SetLocalAngles({0, 0, 0});
        eye.GetObject().DestroyNow();
    }
    Eye("part='0.5 0 1 1'");
    EXPECT_EQ(Hit({45, 50}), nullptr);
    EXPECT_EQ(Hit({70, 50}), &back);
    Object& over = BuildObject("<Canvas><Panel/></Canvas>", scene);
    EXPECT_EQ(Hit({70, 50}), &over);
}
