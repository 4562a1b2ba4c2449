#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/GrabScreenTextureCameraController.h"
#include "engine/ui/Ui.h"

using namespace engine;

TEST(ScreenGrabTest, ShadersSeeWhatLiesBehindTheCanvas) {
    Screen screen({.width = 108, .height = 192, .headless = true});
    World world;
    Ui ui(world);
    Scene& scene = world.CreateScene("Test");
    BuildObject("<Canvas order='1'><Panel color='#FF0000'/></Canvas>", scene);
    Object& front = BuildObject(
        "<Canvas order='2' add='GrabScreenTextureCameraController' "
        "GrabScreenTextureCameraController.downsampling='1'>"
        "<Panel color='#0000FF'/></Canvas>",
        scene);
    const auto seen = [&]() -> std::string {
        world.Step(0.016f);
        const TexturePtr picture = Material().GetTexture("_ScreenTex");
        if (!picture) return "nothing";
        const Image image = picture->Read();
        const uint8_t* pixel = image.At(image.width / 2, image.height / 2);
        const bool isRed = pixel[0] > 250 && pixel[2] < 5;
        return Join(image.width, "x", image.height, isRed ? " red" : " other");
    };
    EXPECT_EQ(seen(), "54x96 red");
    SetRenderScale(0.5f);  // the window's picture is another one then
    EXPECT_EQ(seen(), "27x48 red");
    SetRenderScale(1);
    front.Get<GrabScreenTextureCameraController>()->SetEnabled(false);
    EXPECT_EQ(seen(), "nothing");
}
