#include "engine/scene/SceneBuilder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Assets.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

using namespace engine;

// ---- The shape of a real screen

struct StoryCell : ListCell {
    Ref<Text> _title;
    FIELDS(StoryCell, (ListCell), _title)
};

struct StoryController : Component {
    Ref<StoryCell> _cellViewTemplate;
    FIELDS(StoryController, (), _cellViewTemplate)
};

struct StoryView : Component {
    Ref<StoryController> _scroller;
    Ref<Button> _buttonReturn;
    Ref<Canvas> canvas;
    std::vector<Ref<Text>> texts;
    int returns = 0;
    FIELDS(StoryView, (), _scroller, _buttonReturn, canvas, texts)
    METHODS(StoryView, Component, Return)

    void Return() { ++returns; }
    void Author() override { canvas = Get<Canvas>(); }
};

struct Part {
    std::string word;
    Color color;
    Ref<Object> place;
    FIELDS(Part, (), word, color, place)
};
enum class Kind { Tap, Hold };
ENUM_NAMES(Kind, Tap, Hold)

struct Everything : Component {
    int number = 0;
    Kind kind = Kind::Tap;
    std::vector<float> list;
    Vec2 way{0};
    Part part;
    std::vector<Part> _parts;
    Ref<Everything> other;
    std::optional<Color> tint;
    FIELDS(Everything, (), number, kind, list, way, part, _parts, other, tint)
};

struct SceneBuilderTest : testing::Test {
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Test");
    ~SceneBuilderTest() override {
        SetAssetReader({});
        ForgetSceneFiles();
    }

    Object& Build(std::string_view xml) { return BuildObject(xml, scene); }
    static std::string Mistakes(const std::function<void()>& build) {
        try {
            build();
        } catch (const SceneError& error) {
            return error.what();
        }
        return "";
    }
};

TEST_F(SceneBuilderTest, AScreenIsAShortFile) {
    AddTemplates(R"(<templates>
        <template name="StoryRow"><Panel height="160" add="StoryCell" field="_cellViewTemplate"><Text text="Chapter" field="_title"/></Panel></template>
    </templates>)");
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path != "scenes/Stories.xml") return {};
        return R"(<scene>
            <Canvas add="StoryView">
              <List fill="160 0 200 0" cell="StoryRow" add="StoryController" field="_scroller"/>
              <ReturnButton field="_buttonReturn" click="Return"/>
            </Canvas>
        </scene>)";
    });
    world.buildScene = BuildScene;
    const auto load = world.LoadScene("Stories");
    ASSERT_TRUE(world.StepUntil([&] { return load.IsDone(); }));
    const Ref<Scene> loaded = load.Result();
    StoryView& view = *loaded->Roots()[0]->Get<StoryView>();
    EXPECT_TRUE(view.canvas);
    ASSERT_TRUE(view._scroller);
    EXPECT_TRUE(view._scroller->Get<ListView>());
    ASSERT_TRUE(view._scroller->_cellViewTemplate);
    EXPECT_TRUE(view._scroller->_cellViewTemplate->GetObject().IsTemplate());
    EXPECT_EQ(view._scroller->GetObject().transform.Size(), Vec2(1080, 1920 - 360));
    view._buttonReturn->Click();
    EXPECT_EQ(view.returns, 1);

    // A copy's handles stay within the copy.
    Object& copy = view._scroller->_cellViewTemplate->GetObject().Clone(&view.GetObject());
    EXPECT_EQ(copy.Get<StoryCell>()->_title->GetObject().Parent(), &copy);
}

TEST_F(SceneBuilderTest, FieldsReadThemselves) {
    Object& object = Build(R"(
        <Everything number="-3" kind="Hold" list="1, 2.5, gap" way="3 4" part.word="one" part.color="coral 0.5"
                    other="#inner" tint="#27C4F480">
            <part word="a" place="#inner"/>
            <part word="b" color="#010203"/>
            <Object name="inner" add="Everything" Everything.number="7"/>
        </Everything>)");
    const Everything& all = *object.Get<Everything>();
    EXPECT_EQ(all.number, -3);
    EXPECT_EQ(all.kind, Kind::Hold);
    EXPECT_EQ(all.list, (std::vector<float>{1, 2.5f, 16}));
    EXPECT_EQ(all.way, Vec2(3, 4));
    EXPECT_EQ(all.part.color, Names().colors["coral"].WithAlpha(0.5f));
    EXPECT_EQ(all.other->number, 7);
    ASSERT_EQ(all._parts.size(), 2u);
    EXPECT_EQ(all._parts[0].place->name, "inner");
    EXPECT_EQ(all._parts[1].color, Color::Hex(0x010203));
    EXPECT_NEAR(all.tint->a, 0.5f, 0.01f);
}

TEST_F(SceneBuilderTest, TemplatesTakeParametersSlotsAndMore) {
    AddTemplates(R"(<templates>
        <template name="Tile" word="none" note="">
          <Object size="100 50">
            <Text name="word" text="{word} of {0}"/>
            <Text if="{note}" name="note" text="{note}"/>
            <Text if="!{note}" name="silence"/>
            <slot name="foot"><Text name="default foot"/></slot>
            <Object name="body"><slot/></Object>
          </Object>
        </template>
        <template name="WideTile"><Tile word="wide" width="300"/></template>
    </templates>)");
    Object& plain = Build("<Tile/>");
    EXPECT_EQ(plain.name, "Tile");
    EXPECT_EQ(plain.Find("word")->Get<Text>()->GetText(), "none of {0}");
    EXPECT_TRUE(plain.Find("silence"));
    EXPECT_FALSE(plain.Find("note"));
    EXPECT_TRUE(plain.Find("default foot"));

    // The parts of a template don't mix with those of another one inside it.
    AddTemplates(R"(<templates>
        <template name="Nest"><Everything other="#end"><slot/><Everything name="end"/></Everything></template>
    </templates>)");
    Object& nest = Build("<Nest><Nest/></Nest>");
    EXPECT_EQ(nest.Get<Everything>()->other->GetObject().Parent(), &nest);
    EXPECT_EQ(nest.Children()[0]->Get<Everything>()->other->GetObject().Parent(), nest.Children()[0].get());

    Object& used = Build(R"(<WideTile name="mine" height="80" add="Everything" Everything.number="5">
        <Object name="inside"/><Object name="below" slot="foot"/></WideTile>)");
    EXPECT_EQ(used.name, "mine");
    EXPECT_EQ(used.transform.SizeDelta(), Vec2(300, 80));
    EXPECT_EQ(used.Get<Everything>()->number, 5);
    EXPECT_EQ(used.Find("inside")->Parent()->name, "body");
    EXPECT_EQ(used.Find("below")->Parent(), &used);
    EXPECT_FALSE(used.Find("default foot"));
}

TEST_F(SceneBuilderTest, PlacesInWords) {
    const struct {
        const char* place;
        Box expected;  // seen from the parent's lower left corner, in a parent of 1000 x 500
    } cases[] = {
        {"", {{0, 0}, {1000, 500}}},
        {"fill='10 20 30 40'", {{40, 30}, {980, 490}}},
        {"fill='10 20'", {{20, 10}, {980, 490}}},
        {"fill='10 20 30'", {{20, 30}, {980, 490}}},
        {"fill='0' pivot='0 0'", {{0, 0}, {1000, 500}}},
        {"size='100 50'", {{450, 225}, {550, 275}}},
        {"at='top left' size='100 50'", {{0, 450}, {100, 500}}},
        {"at='right' pos='-10 5' size='100 50'", {{890, 230}, {990, 280}}},
        {"at='bottom' height='50'", {{0, 0}, {1000, 50}}},
        {"at='top wide' size='-100 50' pos='0 -10'", {{50, 440}, {950, 490}}},
        {"at='left tall' size='20 -100'", {{0, 50}, {20, 450}}},
        {"anchors='0 0 0.5 1'", {{0, 0}, {500, 500}}},
    };
    for (const auto& each : cases) {
        Object& parent = Build("<Panel size='1000 500'><Object name='child' " + std::string(each.place) + "/></Panel>");
        const Transform& child = parent.Children()[0]->transform;
        const Vec2 corner = Vec2(child.LocalPosition()) + child.Rect().min - parent.transform.Rect().min;
        EXPECT_EQ(corner, each.expected.min) << each.place;
        EXPECT_EQ(child.Size(), each.expected.Size()) << each.place;
    }
}

TEST_F(SceneBuilderTest, MistakesAreNamedWithTheirPlace) {
    const struct {
        const char* xml;
        const char* expected;
    } cases[] = {
        {"<Buton/>", "text:1: there is no component or template 'Buton' (did you mean 'Button'?)"},
        {"<Object\n>\n<Text txt='a'/></Object>", "text:3: Text has no field 'txt' (did you mean 'text'?)"},
        {"<Panel color='corall'/>", "color: 'corall' is not a colour of the theme (did you mean 'coral'?)"},
        {"<Text style='titel'/>", "the theme has no text style 'titel' (did you mean 'title'?)"},
        {"<Icon icon='favourite'/>", "the icon font has no 'favourite'"},
        {"<Picture sprite='lgo'/>", "the theme has no picture 'lgo'"},
        {"<Button sound='tapp'/>", "the theme has no sound 'tapp'"},
        {"<Everything number='1.5'/>", "number: '1.5' is not a whole number"},
        {"<Everything kind='Swipe'/>", "'Swipe' is not one of Tap, Hold"},
        {"<Everything other='#nobody'/>", "there is no object 'nobody'"},
        {"<Everything other='#x'><Object name='x'/></Everything>", "'#x' has no component that fits other"},
        {"<Object><Text field='_title'/></Object>", "no component around 'Text' has a field '_title'"},
        {"<Object add='StoryCell'><Panel field='_title'/></Object>", "'Panel' has no component that fits StoryCell._title"},
        {"<Button click='Leave'/>", "no component there lists a method 'Leave'"},
        {"<Object add='Evrything'/>", "there is no component 'Evrything' (did you mean 'Everything'?)"},
        {"<Object fill='1 2 3 4 5'/>", "'1 2 3 4 5' is not 0 to 4 numbers"},
        {"<Object at='above'/>", "'above' is not one of top, bottom"},
        {"<Everything><piece word='a'/></Everything>", "has no list 'piece'"},
        {"<Object>words</Object>", "text belongs into an attribute"},
        {"<PrimaryButton txt='a'/>", "Button has no field 'txt'"},
        {"<Object", "text:1: "},
        {"<Graphic/>", "abstract"},
    };
    const size_t roots = scene.Roots().size();
    for (const auto& each : cases) EXPECT_THAT(Mistakes([&] { Build(each.xml); }), testing::HasSubstr(each.expected));
    EXPECT_EQ(scene.Roots().size(), roots);  // nothing half-built stays

    const std::string all = Mistakes([&] { Build("<Object>\n<Buton/>\n<Text txt='a'/>\n</Object>"); });
    EXPECT_THAT(all, testing::HasSubstr("text:2: "));
    EXPECT_THAT(all, testing::HasSubstr("\ntext:3: "));
    EXPECT_THAT(Mistakes([&] { AddTemplates("<templates><template name='Loop'><Object><Loop2/></Object></template>"
                                            "<template name='Loop2'><Object><Loop/><Loop/></Object></template>"
                                            "</templates>");
                               Build("<Loop/>"); }),
                testing::HasSubstr("contains itself"));
    EXPECT_THAT(Mistakes([&] { AddTemplates("<templates><template name='Odd' a=''><Text text='{b}'/></template></templates>");
                               Build("<Odd/>"); }),
                testing::HasSubstr("the template has no parameter 'b'"));
    AddTemplates(
        "<templates><template name='Way' leave=''>\n<Object><Button click='{leave}'/></Object></template>"
        "<template name='Ways' leave='Leave'><Object><Way leave='{leave}'/></Object></template></templates>");
    EXPECT_THAT(Mistakes([&] { Build("<Object>\n\n<Ways/></Object>"); }),
                testing::HasSubstr(":2, used by text:3: no component there lists a method 'Leave'"));
}
