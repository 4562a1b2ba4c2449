#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "game/story/text/NovelTextParser.h"
#include "game/story/text/NovelTextReveal.h"
#include "game/story/text/TextMeshNovelText.h"

namespace game {

class NovelTextTest : public testing::Test {
  protected:
    NovelTextTest() {
        defaults.ParseGrid(sheet);
        params.InitDefaultAll(defaults);
        NovelTextParser::Params = &params;
    }
    ~NovelTextTest() override { NovelTextParser::Params = nullptr; }

    StringGrid sheet{"Param", StringGridType::Tsv, "Label\tType\tValue\ncoins\tInt\t5\nname\tString\t<b>Sei\n"};
    AdvParamManager defaults, params;
    World world;
    Scene& scene = world.CreateScene("Test");
};

TEST_F(NovelTextTest, TagsSayWhatTheyDoAndOthersStay) {
    struct Case {
        const char* text;
        const char* characters;
    };
    constexpr Case cases[] = {{"a<b>b</b>c", "abc"},
                              {"two\\nlines\r\n\\", "two\nlines\n\\"},
                              {"1 < 2, <>, <foo> and <ruby=>", "1 < 2, <>, <foo> and <ruby=>"},
                              {"<em=・・>a", "<em=・・>a"},
                              {"<interval=1>a<interval=2>", "<interval=1>a"},
                              {"<dash=3>a<emoji=favorite>", "——a□"},
                              {"<noparse><b></noparse>", "<b>"},
                              {"<param=coins * 2>/<format={0:D3}, {1}:coins:name>", "10/005, <b>Sei"},
                              {"a<param=coins +>b<format=>c<param=nobody>d", "abcd"}};
    const auto scenes = {"<Text add='TextMeshNovelText' text='x'/>",
                         "<Text add='PavekForTextMesh TextMeshNovelText' text='x'/>"};
    for (const char* written : scenes) {
        Object& object = BuildObject(written, scene);
        for (const auto& [text, characters] : cases) {
            const NovelTextData data(text);
            EXPECT_EQ(data.noTagText, characters) << text;
            // The page counts the same characters as the screen.
            object.Get<TextMeshNovelText>()->SetText(text);
            EXPECT_EQ(object.Get<Text>()->Layout().Characters().size(), data.charList.size()) << text;
        }
        object.Destroy();
    }
    EXPECT_NE(NovelTextData("a<param=coins +>").errorMsg, "");

    const NovelTextData data("a<ruby=reading>bc</ruby><interval=2><speed=0>d</speed><sound=v_001>e</sound><skip_text=True>");
    EXPECT_EQ(data.charList[1].customInfo.rubyText, "reading");
    EXPECT_EQ(data.charList[2].customInfo.rubyText, "");
    EXPECT_TRUE(data.charList[2].customInfo.isRuby);
    EXPECT_EQ(data.charList[2].customInfo.interval, 2.0f);
    EXPECT_EQ(data.charList[4].customInfo.hitEventArg, "v_001");
    EXPECT_TRUE(data.hasSkipTextTag && data.skipTextValue && data.containsSpeedTag && !data.isNoWaitAll);
    EXPECT_TRUE(NovelTextData("<speed=0>all").isNoWaitAll);
}

TEST_F(NovelTextTest, ValuesArePutInOnceAndAreNeverTags) {
    const std::string line = NovelTextData::ToNoTagText("<em=・><param=name></em> has <param=coins>\\n");
    params.SetParameter("coins", 6);
    EXPECT_EQ(NovelTextData(line).noTagText, "<b>Sei has 5\n");
    EXPECT_TRUE(NovelTextData(line).charList[0].customInfo.isEmphasis);
    const std::string plain = NovelTextData::ToNoTagText("<noparse><param=name></noparse> <param=coins>");
    EXPECT_EQ(NovelTextData(plain).noTagText, "<param=name> 6");
    std::string error;
    EXPECT_EQ(NovelTextData::ToNoTagText("a<param=coins +>b", &error), "ab");
    EXPECT_NE(error.find("coins +"), error.npos);
}

TEST_F(NovelTextTest, ALineAppearsEvenlyWhateverTheFrames) {
    const NovelTextData text("ab<interval=1>c<speed=0.5>d</speed>efgh");
    const auto after = [&](float seconds, int frames) {
        NovelTextReveal reveal;
        for (int i = 0; i < frames; ++i) reveal.Update(text, 7, seconds / float(frames), 0.1f);
        return reveal.Length();
    };
    for (const int frames : {1, 7, 100}) {
        EXPECT_NEAR(after(0.15f, frames), 1.5f, 0.01f);
        EXPECT_NEAR(after(1.1f, frames), 2, 0.01f) << "the rest after b";
        EXPECT_NEAR(after(1.55f, frames), 3.5f, 0.01f) << "d is slow";
        EXPECT_NEAR(after(9, frames), 7, 0.01f);
    }
    NovelTextReveal tapped;
    tapped.SetLength(2);
    tapped.Update(text, 7, 0.1f, 0.1f);
    EXPECT_NEAR(tapped.Length(), 3, 0.01f);
}

TEST_F(NovelTextTest, AMarkCanStandBehindWhatIsThere) {
    TextMeshNovelText& text = *BuildObject("<Text add='TextMeshNovelText' size='1000 400' fontSize='50'/>", scene)
                                   .Get<TextMeshNovelText>();
    text.SetNovelTextData(NovelTextData("first\\nsecond"), 0);
    const Vec2 start = text.CurrentEndPosition();
    text.SetMaxVisibleCharacters(3);
    const Vec2 middle = text.CurrentEndPosition();
    text.SetMaxVisibleCharacters(12);
    EXPECT_GT(middle.x, start.x + 30);
    EXPECT_EQ(middle.y, start.y);
    EXPECT_LT(text.CurrentEndPosition().y, middle.y - 30);
}

TEST_F(NovelTextTest, ATextCanHaveLineBreaksOfItsOwn) {
    const auto lines = [&](const char* attributes, const char* settings) {
        return BuildObject(Join("<Text add='CanvasNovelText' size='130 400' fontSize='50' text='あい。う' ", attributes,
                                settings, "/>"), scene).Get<Text>()->Layout().Lines();
    };
    EXPECT_EQ(lines("", "")[0].count, 1);  // the full stop takes its neighbour along
    EXPECT_EQ(lines("", "CanvasNovelText.kinsokuTop='う'")[0].count, 2);
    EXPECT_EQ(lines("CanvasNovelText.wordWrap='Default'", "")[0].count, 2);
    // Behind the first character there is less room.
    EXPECT_GT(lines("", "CanvasNovelText.autoIndentation='あ'").size(), lines("", "").size());
}

}  // namespace game
