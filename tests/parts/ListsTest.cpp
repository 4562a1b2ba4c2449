#include <gmock/gmock.h>

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "game/menu/parts/Choice.h"
#include "game/menu/parts/SwipeScrollerController.h"

using namespace game;
using testing::ElementsAre;

namespace {

struct VoiceModel {
    std::string prefix = "voice ";
};

struct Voice {
    int number = 0;
    bool isHeard = false;
    int templateIndex = 0;
    float cellSize = 0;
};

struct VoiceCell : EnhCellView<Voice, VoiceModel> {
    Ref<Text> _name;
    FIELDS(VoiceCell, (ListCell), _name)
    void UpdateCellView() override {
        _name->SetText(_model->prefix + std::to_string(Data().number) + (Data().isHeard ? " heard" : ""));
    }
};

enum class Order { Newest, Name };
ENUM_NAMES(Order, Newest, Name)

struct VoicesView : Component {
    EnhScrollerController<VoiceCell> _voices;
    Choice<Order> _order;
    FIELDS(VoicesView, (), _voices, _order)
    METHODS(VoicesView, Component, OnClickVoice, OnClickWrong)
    std::vector<int> clicked;
    void OnClickVoice(const Voice& voice) { clicked.push_back(voice.number); }
    void OnClickWrong(const std::string&) { clicked.push_back(-1); }
};

struct PagesView : Component {
    SwipeScrollerController<VoiceCell> _pages;
    FIELDS(PagesView, (), _pages)
};

class ListsTest : public testing::Test {
  protected:
    World _world;
    Ui _ui{_world};
    VoicesView* _view = nullptr;

    ListsTest() {
        _world.services.Bind<VoiceModel>();
        _ui.SetWindow({1080, 1920});
    }

    // A list of 1000 x 1000 whose cells are 200 high, or 100 with the second template.
    EnhScrollerController<VoiceCell>& Open(const std::string& size = "height='200'") {
        Object& canvas = BuildObject(
            R"(<Canvas add="VoicesView">
                 <TabBar field="_order"><Tab option="Newest"/><Tab option="Name" isOn="true"/></TabBar>
                 <List field="_voices" size="1000 1000" spacing="0" side="0">
                   <VoiceCell template="true" )" +
                size + R"(><Button name="play" click="OnClickVoice"/>
                     <Button name="wrong" click="OnClickWrong"/><Text field="_name"/></VoiceCell>
                   <VoiceCell template="true" height="100"><Text name="headline" field="_name"/></VoiceCell>
                 </List></Canvas>)",
            _world.CreateScene("Voices"));
        _view = canvas.Get<VoicesView>();
        _world.Step(1 / 60.f);
        return _view->_voices;
    }
    static std::vector<Voice> Voices(int count) {
        std::vector<Voice> voices;
        for (int i = 0; i < count; ++i) voices.push_back({.number = i});
        return voices;
    }
    std::vector<std::string> Shown() const {
        std::vector<std::string> shown;
        for (const VoiceCell* cell : _view->_voices.GetCurrentCellViews()) shown.push_back(cell->_name->GetText());
        return shown;
    }
    void Touch(InputEvent::Kind kind, float x) {
        _ui.Simulate({.kind = kind, .time = _world.time.now, .position = {x, 960}});
        _world.Step(1 / 60.f);
    }
};

}  // namespace

TEST_F(ListsTest, RowsAreShownChangedInPlaceAndReplaced) {
    auto& list = Open();
    list.SetCellData(Voices(20));
    EXPECT_THAT(Shown(), ElementsAre("voice 0", "voice 1", "voice 2", "voice 3", "voice 4"));
    list.JumpTo([](const Voice& voice) { return voice.number == 10; });
    EXPECT_EQ(Shown().front(), "voice 10");
    list.GetData()[11].isHeard = true;
    list.UpdateCellView();
    EXPECT_EQ(Shown()[1], "voice 11 heard");

    list->SetNormalizedPosition({0, 1});
    list.SetCellData(Voices(8), false);
    EXPECT_EQ(Shown().back(), "voice 7");
    list.SetCellData(Voices(8));
    EXPECT_EQ(Shown().front(), "voice 0");
    list.SetCellData({});
    EXPECT_TRUE(Shown().empty());
}

TEST_F(ListsTest, AMethodOfTheViewReceivesTheRowOfTheButton) {
    Open().SetCellData(Voices(20));
    const auto click = [this](const char* button) {
        for (const VoiceCell* cell : _view->_voices.GetCurrentCellViews())
            cell->GetObject().Find(button)->Get<Button>()->Click();
        return std::exchange(_view->clicked, {});
    };
    EXPECT_THAT(click("play"), ElementsAre(0, 1, 2, 3, 4));
    _view->_voices->SetScrollPosition(1000);  // the cells are used again
    EXPECT_THAT(click("play"), ElementsAre(5, 6, 7, 8, 9));
    testing::internal::CaptureStderr();
    EXPECT_THAT(click("wrong"), ElementsAre());
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("OnClickWrong"));
}

TEST_F(ListsTest, RowsChooseTheirTemplateAndSize) {
    auto& list = Open();
    list.SetCellData({{.number = 0, .templateIndex = 1}, {.number = 1}, {.number = 2, .cellSize = 650}, {.number = 3}});
    EXPECT_THAT(Shown(), ElementsAre("voice 0", "voice 1", "voice 2", "voice 3"));
    EXPECT_TRUE(list.GetCurrentCellViews()[0]->GetObject().Find("headline"));
    EXPECT_FALSE(list.GetCurrentCellViews()[1]->GetObject().Find("headline"));
    EXPECT_EQ(list.GetCurrentCellViews()[2]->GetObject().transform.Size().y, 650);
    EXPECT_THROW(list.SetCellData({{.templateIndex = 2}}), std::runtime_error);
}

TEST_F(ListsTest, RowsOpenInPlaceAndSlideToWhereTheyBelong) {
    auto& list = Open();
    list.SetCellData(Voices(20));
    list->SetScrollPosition(1000);
    const auto place = [&](size_t cell) {
        return Vec2(list.GetCurrentCellViews()[cell]->GetObject().transform.LocalPosition());
    };
    const Vec2 first = place(0), third = place(2);
    list.GetData()[6].cellSize = 500;
    list->RefreshSizes();
    EXPECT_THAT(Shown(), ElementsAre("voice 5", "voice 6", "voice 7", "voice 8"));
    EXPECT_EQ(place(0), first);
    EXPECT_EQ(place(2), third - Vec2(0, 300));

    list->SlideIn();
    EXPECT_EQ(place(0), first + Vec2(1000, 0));
    for (int frame = 0; frame < 60; ++frame) _world.Step(1 / 60.f);
    EXPECT_EQ(place(0), first);
    EXPECT_EQ(place(2), third - Vec2(0, 300));
}

TEST_F(ListsTest, RowsTakeTouchesAsSoonAsTheLastOneHasSlidIn) {
    auto& list = Open();
    const auto isTaken = [this](float seconds) {
        for (int frame = 0; frame < int(seconds * 100); ++frame) _world.Step(0.01f);
        return _ui.FindClickTarget(_ui.WindowSize() / 2.f) != nullptr;
    };
    list->SlideIn();  // without rows there is nothing to wait for
    list.SetCellData(Voices(20));
    EXPECT_TRUE(isTaken(0));
    list->SlideIn();
    EXPECT_FALSE(isTaken(0.42f));
    EXPECT_TRUE(isTaken(0.04f));

    list->SlideIn();
    EXPECT_FALSE(isTaken(0.1f));
    list->GetObject().SetActive(false);
    list->GetObject().SetActive(true);
    EXPECT_TRUE(isTaken(0.02f)) << "opened anew without sliding";

    list->SlideIn();
    const auto unloading = _world.UnloadScene("Voices");  // the sanitizers hear whoever asks for rows that are gone
    EXPECT_TRUE(_world.StepUntil([&] { return !_world.FindScene("Voices"); }));
}

TEST_F(ListsTest, CellsWithAWidthStandBesideEachOther) {
    auto& list = Open("size='300 400'");
    list.SetCellData(Voices(100));
    EXPECT_EQ(Shown().size(), 9u);
    const auto place = [&](int cell) {
        return Vec2(list.GetCurrentCellViews()[size_t(cell)]->GetObject().transform.LocalPosition());
    };
    EXPECT_EQ(place(1) - place(0), Vec2(300, 0));
    EXPECT_EQ(place(3) - place(0), Vec2(0, -400));
    EXPECT_EQ(place(1).x, 0);  // in the middle
    list->JumpToDataIndex(50);
    EXPECT_EQ(Shown().front(), "voice 48");

    list->GetObject().transform.SetSizeDelta({1300, 1000});
    _world.Step(1 / 60.f);
    EXPECT_EQ(place(3).y, place(0).y);
    list->SetNormalizedPosition({0, 1});
    EXPECT_EQ(Shown().back(), "voice 99");
}

TEST_F(ListsTest, TheWindowAroundGrowsWithTheRows) {
    Object& canvas = BuildObject(R"(<Canvas add="VoicesView">
          <Object name="box" size="1000 500">
            <List field="_voices" fill="100 0 0" spacing="0" side="0" window="#box" longest="1000">
              <VoiceCell template="true" height="200"><Text field="_name"/></VoiceCell>
            </List>
          </Object></Canvas>)",
                                 _world.CreateScene("Popup"));
    const Transform& box = canvas.Find("box")->transform;
    _view = canvas.Get<VoicesView>();
    for (const auto& [rows, height] : {std::pair(1, 500), {4, 900}, {3, 700}, {50, 1000}}) {
        _view->_voices.SetCellData(Voices(rows));
        EXPECT_EQ(box.Size().y, height) << rows;
    }
    _ui.SetWindow({1920, 1080});  // where fewer fit
    EXPECT_LT(box.Size().y, canvas.transform.Size().y);
}

TEST_F(ListsTest, PagesTurnRoundAndRoundAndKeepTheirPlace) {
    Object& canvas = BuildObject(R"(<Canvas add="PagesView"><Pager field="_pages" size="800 440">
                                      <VoiceCell template="true"><Text field="_name"/></VoiceCell></Pager></Canvas>)",
                                 _world.CreateScene("Pages"));
    auto& pages = canvas.Get<PagesView>()->_pages;
    pages.SetCellData(Voices(3));
    std::vector<int> seen;
    pages.page.Subscribe(&canvas, [&seen](int page) { seen.push_back(page); });
    const auto rest = [&] {
        for (int frame = 0; frame < 40; ++frame) _world.Step(1 / 60.f);
        return std::exchange(seen, {});
    };
    pages.Turn(-1);
    EXPECT_THAT(rest(), ElementsAre(0, 2));
    pages.Turn(1);
    pages.Turn(1);  // two quick taps
    EXPECT_THAT(rest(), ElementsAre(0, 1));

    // A finger pulls the next page a little more than half way in.
    const auto pull = [&](float step) {
        Touch(InputEvent::FingerDown, 700);
        for (float x = 700; x > 240; x -= step) Touch(InputEvent::FingerMove, x);
        Touch(InputEvent::FingerUp, 240);
    };
    pull(20);
    EXPECT_THAT(rest(), ElementsAre(2));
    pull(115);      // a fast one turns no more than that
    pages.Turn(1);  // before that page has quite come
    EXPECT_THAT(rest(), ElementsAre(0, 1));
    pages.Turn(1);
    EXPECT_THAT(rest(), ElementsAre(2));
    pages.SetCellData(Voices(4));
    EXPECT_EQ(pages.page, 2);
    canvas.Find("Pager")->transform.SetSizeDelta({500, 440});
    EXPECT_THAT(rest(), ElementsAre());
    EXPECT_EQ(pages.page, 2);
    EXPECT_EQ(pages.GetCurrentCellViews().front()->GetObject().transform.Size().x, 500);
    pages.SetCellData({});
    EXPECT_EQ(pages.page, 0);
    pages.SetCellData(Voices(1));
    EXPECT_EQ(pages.page, 0);
    pages.Turn(1);
    EXPECT_EQ(pages.page, 0);
}

TEST_F(ListsTest, QuickTapsEndAtTheLastPageOfAGuide) {
    Object& canvas = BuildObject(R"(<Canvas add="PagesView"><List field="_pages" horizontal="true" size="800 440">
                                      <VoiceCell template="true"><Text field="_name"/></VoiceCell></List></Canvas>)",
                                 _world.CreateScene("Guide"));
    auto& pages = canvas.Get<PagesView>()->_pages;
    pages.SetCellData(Voices(3));
    const auto tapThrice = [&](int way) {
        for (int tap = 0; tap < 3; ++tap) pages.Turn(way);
        for (int frame = 0; frame < 40; ++frame) _world.Step(1 / 60.f);
        return pages.page.Get();
    };
    EXPECT_EQ(tapThrice(1), 2);
    Touch(InputEvent::FingerDown, 930);
    for (float x = 930; x > 0; x -= 30) Touch(InputEvent::FingerMove, x);
    EXPECT_EQ(pages.page, 2) << "while it is pulled far past its end";
    Touch(InputEvent::FingerUp, 0);
    EXPECT_EQ(tapThrice(-1), 0);
}

TEST_F(ListsTest, TabsAreAChoiceOfValues) {
    Open();
    std::vector<Order> heard;
    _view->_order.Subscribe(_view, [&heard](Order order) { heard.push_back(order); });
    _view->_order.Set(Order::Newest);
    _view->_order.Set(Order::Newest);
    EXPECT_EQ(_view->_order.Get(), Order::Newest);
    EXPECT_THAT(heard, ElementsAre(Order::Name, Order::Newest));
}
