#include <gmock/gmock.h>

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/story/windows/CanvasView.h"
#include "game/story/windows/SystemUi.h"

using namespace game;

namespace {

class StoryInterfaceTest : public testing::Test {
  protected:
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Story");
    void Seconds(float seconds) {
        for (; seconds > 0; seconds -= 0.05f) world.Step(0.05f);
    }
};

struct Page : CanvasView {};

}  // namespace

TEST_F(StoryInterfaceTest, AViewTakesTapsOnlyWhileItIsWhollyThere) {
    Object& object = scene.AddRoot("page");
    object.SetActive(false);
    const CanvasGroup& group = object.Add<CanvasGroup>();
    object.Add<CanvasViewTransitionCrossFade>();
    Page& view = object.Add<Page>();
    int closed = 0;
    view.OnClose.Subscribe([&] { ++closed; });

    view.Open();
    EXPECT_FALSE(group.IsInteractable());
    Seconds(0.3f);
    EXPECT_TRUE(group.IsInteractable());
    EXPECT_EQ(group.Alpha(), 1);

    view.Close();
    Seconds(0.1f);
    EXPECT_FALSE(group.IsInteractable());
    view.Open();  // the old one is gone first
    EXPECT_EQ(closed, 1);
    Seconds(0.3f);
    EXPECT_EQ(view.Status(), CanvasViewStatus::Opened);

    Object& other = scene.AddRoot("other");
    other.Add<CanvasGroup>();
    Page& next = other.Add<Page>();
    next.Open(&view);
    view.Close();
    Seconds(0.3f);
    EXPECT_FALSE(object.IsActive());
    next.Back();
    EXPECT_FALSE(other.IsActive());  // nothing fades there
    EXPECT_TRUE(view.IsOpen());
}

TEST_F(StoryInterfaceTest, AnAnswerMayOpenTheNextQuestion) {
    BuildObject("<Canvas><StorySystemUi/></Canvas>", scene);
    SystemUi& system = *SystemUi::GetInstance();
    const auto tap = [&](size_t index) { scene.Roots()[0]->GetInChildren<Button>()[index]->Click(); };
    int answers = 0;
    system.OpenDialogYesNo("Again?", [&] { system.OpenDialog("Sure?", {{"Yes", [&] { ++answers; }}, {"No"}, {"Help"}}); });
    world.Step(0.1f);
    EXPECT_EQ(scene.Roots()[0]->GetInChildren<Button>().size(), 2u);
    tap(0);
    world.Step(0.1f);
    EXPECT_EQ(scene.Roots()[0]->GetInChildren<Button>().size(), 3u);
    tap(0);
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(scene.Roots()[0]->GetInChildren<Button>().empty());
}
