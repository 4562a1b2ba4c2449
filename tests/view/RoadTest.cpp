#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/core/Log.h"
#include "engine/render/Pictures.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/view/InGameCameraController.h"
#include "game/play/view/Performers.h"

namespace game {

// The road of the play's own template, in windows of all kinds.
class RoadTest : public testing::Test {
  protected:
    Screen _screen{{.headless = true}};
    World _world;
    Ui _ui{_world};
    InGameCameraController* _eye = nullptr;

    RoadTest() {
        _world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
        _world.services.Bind<LiveSessionRecord>();
        Installer::InstallAll(_world.services);
        BuildObject("<PlayField/>", _world.CreateScene("Play"));
        _eye = _world.FindFirst<InGameCameraController>();
    }

    Road Look(Vec2 window) {
        _screen.Resize(int(window.x), int(window.y));
        _screen.Update();
        _world.Step(0.01f);
        Road road;
        _eye->Look(_ui.WindowSize(), road);
        return road;
    }
};

TEST_F(RoadTest, TheWholeRoadShowsInEveryWindowAndMeetsTheStage) {
    for (const Vec2 window :
         {Vec2(1080, 1920), Vec2(720, 1280), Vec2(1080, 2400), Vec2(1920, 1080), Vec2(1600, 2560)}) {
        SCOPED_TRACE(Join(window.x, " x ", window.y));
        const Road road = Look(window);
        const Vec2 left = road.ToWindow({0, 0, 0}), right = road.ToWindow({4, 0, 0}),
                   far = road.ToWindow({2, Road::Length, 0});
        EXPECT_GT(left.x, 0);
        EXPECT_LT(right.x, window.x);
        EXPECT_GT(left.y, window.y * 0.15f);  // thumbs have room below the line
        EXPECT_LT(left.y, window.y * 0.25f);
        EXPECT_GT(far.y, window.y * 0.55f);
        EXPECT_LT(far.y, window.y * 0.75f);  // the stage shows above
        const Vec2 stage = _eye->BackGroundView().ToPixels({0, 0, 0});
        EXPECT_NEAR(stage.x, far.x, 1);
        EXPECT_NEAR(stage.y, far.y, 1);
    }
}

TEST_F(RoadTest, TouchesAndStageFollowAMovedAndTurnedEye) {
    const Vec2 window(1080, 1920);
    const LaneGeometry before = Look(window).TouchGeometry();
    Transform& eye = _eye->GetObject().transform;
    eye.SetLocalPosition(eye.LocalPosition() + Vec3(2.55f, 0, 0));  // by one lane to the right
    const LaneGeometry moved = Look(window).TouchGeometry();
    EXPECT_NEAR(moved.originX, before.originX - before.laneWidth, 0.5f);
    EXPECT_NEAR(moved.laneWidth, before.laneWidth, 0.01f);

    const auto leanOfStage = [this] {
        const View view = _eye->BackGroundView();
        return view.ToPixels({100, 0, 0}).y - view.ToPixels({-100, 0, 0}).y;
    };
    eye.SetAngle(20);
    Look(window);
    EXPECT_GT(std::abs(leanOfStage()), 10);
    _eye->UpdateBackGround();
    EXPECT_NEAR(leanOfStage(), 0, 0.5f);
    const Vec2 floor = Look(window).Skyline();
    const int side = floor.x < floor.y ? 5 : 1075, justAbove = int(std::min(floor.x, floor.y)) + 20;
    const Image picture = _screen.Capture();
    EXPECT_GT(*(picture.At(side, justAbove) + 2), 20) << "a black gap between stage and floor";
}

// Slow machines draw into a smaller picture first.
TEST_F(RoadTest, TheStageShowsWithFewerPixelsToo) {
    const auto sky = [this](float scale) {
        SetRenderScale(scale);
        Look({540, 960});
        Pictures::Finish();  // one that arrives between two looks would be the difference
        Look({540, 960});
        const Image picture = _screen.Capture();
        return int(*(picture.At(270, 5) + 2));  // blue; without the stage the window is black
    };
    EXPECT_GT(sky(1), 20);
    EXPECT_NEAR(sky(0.5f), sky(1), 2);
    SetRenderScale(1);
}

TEST_F(RoadTest, ArtistsComeToNoStageThatIsGone) {
    auto performers = std::make_unique<Performers>();
    const Task<> coming = performers->Invite({"card_001"});
    ASSERT_FALSE(coming.IsDone());
    performers = nullptr;
    EXPECT_TRUE(_world.StepUntil([&] { return coming.IsDone(); }, 100'000));
}

}  // namespace game
