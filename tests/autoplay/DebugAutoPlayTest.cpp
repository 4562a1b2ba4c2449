#include "game/menu/debug/DebugAutoPlay.h"

#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"

namespace game {

TEST(DebugAutoPlayTest, PressesWhatItsTableSaysForTheScreenInFront) {
    World world;
    std::map<std::string, int> pressed;
    const auto addScreen = [&](const char* name, const char* xml) -> Scene& {
        Scene& scene = world.CreateScene(name);
        for (Button* button : engine::BuildObject(xml, scene).GetInChildren<Button>(true))
            button->Clicked.Subscribe([&pressed, key = Join(name, "/", button->GetObject().name)] { ++pressed[key]; });
        return scene;
    };
    Scene& title = addScreen(
        "M01_01",
        R"(<Object><Button name="hidden" active="false"/><Button name="start"/><Button name="menu"/></Object>)");
    Scene& shop = addScreen("Shop", R"(<Object><Button name="first"/><Button name="buy"/></Object>)");
    EXPECT_EQ(DebugAutoPlay::PressButton(shop, "buy"), "buy");
    EXPECT_EQ(DebugAutoPlay::PressButton(shop, "hidden"), "");

    const auto wait = [&](float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) world.Step(0.1f);
    };
    Object& player = engine::BuildObject(R"(<DebugAutoPlay autoPlay="true"/>)", world.CreateScene("Player"));
    world.SetActiveScene(shop);
    wait(10);  // no row names it
    world.SetActiveScene(title);
    wait(12);
    player.Destroy();
    wait(10);
    EXPECT_GE(pressed["M01_01/start"], 2);
    EXPECT_LE(pressed["M01_01/start"], 3);
    EXPECT_EQ(pressed.size(), 2u);
    EXPECT_EQ(pressed["Shop/buy"], 1);
}

}  // namespace game
