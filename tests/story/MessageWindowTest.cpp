#include <gmock/gmock.h>

#include "engine/core/World.h"
#include "game/story/script/AdvMessageWindowManager.h"

using namespace game;
using testing::ElementsAre;

namespace {

struct Window : IAdvUiMessageWindow {
    explicit Window(Object& sceneObject) : object(sceneObject) {}
    Object& SceneObject() override { return object; }
    void OnReset() override { shown.clear(); }
    void OnChangeCurrent(bool isCurrent) override { object.tag = isCurrent ? "current" : ""; }
    void OnChangeActive(bool isActive) override {
        object.SetActive(isActive);
        if (!isActive) shown.clear();
    }
    void OnTextChanged(const AdvMessageWindow& window) override { shown = window.Content().text; }

    Object& object;
    std::string shown;
};

class MessageWindowTest : public testing::Test, protected IAdvUiMessageWindowManager {
  protected:
    World world;
    Object& root = world.CreateScene("Story").AddRoot("Windows");
    std::deque<Window> views;
    NamedList<IAdvUiMessageWindow*> names;
    AdvMessageWindowManager windows;

    MessageWindowTest() {
        for (const char* name : {"A", "B", "C"}) names.Add(name, &views.emplace_back(root.AddChild(name)));
        views[1].object.SetActive(false);
        windows.SetUiMessageWindowManager(*this);
        windows.Clear();
    }
    Object& SceneObject() override { return root; }
    const NamedList<IAdvUiMessageWindow*>& AllWindows() override { return names; }

    // Those in use, the current one marked, with what they show: "A*:Hello C:"
    std::string State() const {
        std::string state;
        for (const Window& view : views)
            if (view.object.IsActiveSelf())
                state += view.object.name + (view.object.tag.empty() ? ":" : "*:") + view.shown + " ";
        return state;
    }
};

}  // namespace

TEST_F(MessageWindowTest, AWindowFromOutsideTakesThePlaceOfTheCurrentOne) {
    windows.ChangeCurrentWindowText({.text = "Hello"});
    EXPECT_EQ(State(), "A*:Hello C: ");
    windows.ChangeCurrentWindow("C");
    EXPECT_EQ(State(), "A:Hello C*: ");
    windows.ChangeCurrentWindow("B");
    EXPECT_EQ(State(), "A:Hello B*: ");
    EXPECT_EQ(windows.LastWindow()->Name(), "C");
    windows.ChangeCurrentWindow("Unknown");
    EXPECT_EQ(State(), "A*:Hello B: ");

    windows.ChangeActiveWindows({"B", "B", "C", "Unknown"});
    EXPECT_EQ(State(), "B: C: ");
    windows.ChangeCurrentWindow("A");  // was the current one all the time, but off
    EXPECT_EQ(State(), "A*: B: C: ");
    windows.Clear();
    EXPECT_EQ(State(), "A*: C: ");
}

TEST_F(MessageWindowTest, ASaveBringsWindowsAndTheirTextsBack) {
    windows.ChangeCurrentWindow("B");
    windows.ChangeCurrentWindowText({.text = "Hello <b>you</b>", .nameText = "Riku", .textLength = 3});
    const Transform &place = views[1].object.transform, &all = root.transform;
    views[1].object.transform.SetAnchoredPosition({0, 200});
    root.transform.SetAngle(5);
    BinaryWriter writer;
    windows.OnWrite(writer);
    const std::string saved = writer.Take();
    windows.Clear();
    EXPECT_EQ(place.AnchoredPosition(), Vec2(0));
    EXPECT_EQ(all.Angle(), 0);

    // In a scene that has lost one of them.
    windows.RemoveWindow(views[2]);
    BinaryReader reader(saved);
    windows.OnRead(reader);
    EXPECT_EQ(State(), "B*:Hello <b>you</b> C: ");
    EXPECT_EQ(windows.CurrentWindow()->Content().textLength, -1);
    EXPECT_EQ(reader.Left(), 0);
    EXPECT_EQ(place.AnchoredPosition(), Vec2(0, 200));
    EXPECT_NEAR(all.Angle(), 5, 0.001f);
}

TEST_F(MessageWindowTest, ASaveFromBeforeWindowsKeptTheirPlaceIsRead) {
    BinaryWriter writer;
    writer.WriteInt(0);  // version
    writer.WriteInt(0);  // windows
    writer.WriteText("B");
    BinaryReader reader(writer.Bytes());
    windows.OnRead(reader);
    EXPECT_EQ(State(), "B*: ");
}
