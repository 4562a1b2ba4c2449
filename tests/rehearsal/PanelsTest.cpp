#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/play/debug/UIDebugParamAdjuster.h"
#include "game/play/debug/UITabSwitcher.h"

namespace game {

namespace {

class PanelsTest : public testing::Test {
  protected:
    World _world;
    Ui _ui{_world};
    Scene& _scene = _world.CreateScene("Panels");

    template <class T>
    T& Build(std::string_view xml) {
        return *engine::BuildObject(xml, _scene).GetInChildren<T>(true).front();
    }
};

TEST_F(PanelsTest, ANumberStaysWithinItsBounds) {
    auto& adjuster = Build<UIDebugParamAdjuster>(
        R"(<Canvas><UIDebugParamAdjuster inputField="#number"><NumberField name="number"/></UIDebugParamAdjuster></Canvas>)");
    InputField& field = *adjuster.GetObject().GetInChildren<InputField>().front();
    std::vector<float> reported;
    adjuster.OnChangedValueEvent.Subscribe([&](float value) { reported.push_back(value); });
    const struct {
        const char* typed;
        const char* button;
        const char* shown;
    } cases[] = {{"998", "Add", "1000"}, {"3", "Subtract", "0"}, {"12.5", "Add", "17.5"},
                 {"", "Add", "5"},       {"-", "Subtract", "0"}, {"40-3", "Add", "5"}};
    for (const auto& [typed, button, shown] : cases) {
        field.SetText(typed);
        adjuster.GetObject().Send(button);
        EXPECT_EQ(field.GetText(), shown) << typed;
    }
    EXPECT_EQ(reported, (std::vector<float>{1000, 0, 17.5f, 5, 0, 5}));
}

TEST_F(PanelsTest, TheNextPageFollowsOneThatIsRemoved) {
    auto& tabs = Build<UITabSwitcher>(R"(
        <Canvas><UITabSwitcher pnlTabButtons="#tabs" pnlTabPages="#pages">
          <TabBar name="tabs"><Tab text="One" isOn="true"/><Tab text="Two"/><Tab text="Three"/><Tab text="Four"/></TabBar>
          <Object name="pages"><Object name="1"/><Object name="2"/><Object name="3"/><Object name="4"/></Object>
        </UITabSwitcher></Canvas>)");
    const auto shown = [&] {
        _world.Step(0.1f);
        std::string names;
        for (const auto& page : tabs.GetObject().Find("pages")->Children())
            if (page->IsActive()) names += page->name;
        return names;
    };
    EXPECT_EQ(shown(), "1");
    tabs.SelectTab(3);
    tabs.SelectTab(7);
    EXPECT_EQ(shown(), "4");
    tabs.RemoveTabPage("Two");
    tabs.RemoveTabPage("Five");
    EXPECT_EQ(shown(), "4");
    tabs.SelectTab(1);
    EXPECT_EQ(shown(), "3");
    tabs.RemoveTabPage(1);
    EXPECT_EQ(shown(), "4");
    tabs.RemoveTabPage(1);  // the last one
    EXPECT_EQ(shown(), "1");
}

}  // namespace

}  // namespace game
