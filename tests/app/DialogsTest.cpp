#include "game/app/EscapeKeySystem.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class DialogsTest : public AppTest {
  protected:
    DialogsTest() {
        _scenes["Bar"] = "<Object/>";
        _scenes["A"] = R"(<Canvas add="SceneView"><Button name="return" add="EscapeKeyBindToButton"/></Canvas>)";
        Start();
    }

    // One button says "1", the other one "2"; type says which of them the back key presses.
    Task<int> Ask(const char* question, int type = 1, bool queue = true, bool closesOutside = false) {
        return Get<DialogSystem>().Show(type, {question, "1", "2", ""}, closesOutside, queue);
    }
    // The questions that can be read, the front-most first.
    Log Questions() {
        Log questions;
        for (const CanvasItem* hit : _ui.FindHits(_ui.WindowSize() / 2.f))
            if (const auto* dialog = hit->GetInParent<DialogView>()) {
                const std::string question = dialog->GetObject().GetInChildren<Text>().front()->GetText();
                if (questions.empty() || questions.back() != question) questions.push_back(question);
            }
        return questions;
    }
    void Tap(Vec2 place) {
        for (const auto kind : {InputEvent::FingerDown, InputEvent::FingerUp}) {
            _ui.Simulate({.kind = kind, .position = place});
            _world.Step(1 / 60.f);
        }
    }
    void TapButton(std::string_view name) { Tap(_world.FindByName(name)->Get<Button>()->WindowArea().Center()); }
};

}  // namespace

TEST_F(DialogsTest, QueuedDialogsTakeTurnsAndUrgentOnesComeAtOnce) {
    Task<int> first = Ask("first"), second = Ask("second");
    Seconds(0.3);
    TapButton("button1");  // too early: it may have been meant for what was there before
    Seconds(0.4);
    Tap({5, 5});  // beside it
    Seconds(0.1);
    EXPECT_THAT(Questions(), ElementsAre("first"));
    EXPECT_FALSE(first.IsDone());

    // Even in front of what blocks all input.
    const ScopeGuard block = screens().BlockInput();
    Task<int> urgent = Ask("urgent", 1, false);
    Seconds(0.7);
    EXPECT_THAT(Questions(), ElementsAre("urgent", "first"));
    PressBack();  // reaches what is in front
    Seconds(0.7);
    EXPECT_EQ(urgent.Result(), 1);
    EXPECT_THAT(Questions(), ElementsAre("first"));
    TapButton("button2");
    EXPECT_FALSE(first.IsDone()) << "the block swallows taps";
    screens().SetInputBlocked(false);

    TapButton("button2");
    Seconds(0.1);
    EXPECT_EQ(first.Result(), 2);
    EXPECT_THAT(Questions(), ElementsAre("second", "first"));  // which still fades out
    Seconds(0.6);
    EXPECT_THAT(Questions(), ElementsAre("second"));
    EXPECT_FALSE(second.IsDone());
}

TEST_F(DialogsTest, ClearingEndsAllDialogsAndThoseWhoWait) {
    const Task<int> asked[] = {Ask("first"), Ask("second"), Ask("urgent", 1, false)};
    Seconds(0.1);
    Get<DialogSystem>().ClearAll();
    EXPECT_FALSE(screens().IsDialogShowing());
    Seconds(0.1);
    for (const Task<int>& task : asked) EXPECT_THROW(task.Result(), Cancelled);
    EXPECT_THAT(Questions(), ElementsAre());
    Task<int> next = Ask("next", 1, true, true);
    Seconds(0.1);
    Tap({5, 5});  // beside a dialog that allows it
    Seconds(0.1);
    EXPECT_EQ(next.Result(), 0);
}

TEST_F(DialogsTest, TheBackKeyClicksWhatAFingerCouldReach) {
    int returns = 0;
    _world.FindByName("return")->Get<Button>()->Clicked.Subscribe([&] { ++returns; });
    PressBack();
    EXPECT_EQ(returns, 1);
    screens().SetInputBlocked(true);
    PressBack();
    screens().SetInputBlocked(false);
    EXPECT_EQ(returns, 1);

    const struct { int type, answer; } cases[] = {{1, 1}, {2, 2}, {0, -1}};
    for (const auto& each : cases) {
        Task<int> answer = Ask("?", each.type);
        Seconds(0.7);
        PressBack();
        Seconds(0.7);
        EXPECT_EQ(answer.IsDone() ? answer.Result() : -1, each.answer);
    }
    EXPECT_EQ(returns, 1);
    // Screens that are left and dialogs that are cleared away take their buttons with them.
    Task<int> cleared = Ask("?", 1);
    Seconds(0.7);
    Get<DialogSystem>().ClearAll();
    Seconds(0.1);
    _world.FindByName("return")->SetActive(false);
    bool isAlone = false;
    Get<EscapeKeySystem>().OnKeyDownEscape.Subscribe([&] { isAlone = true; });
    PressBack();
    EXPECT_TRUE(isAlone);
}
