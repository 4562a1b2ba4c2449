#include <gmock/gmock.h>

#include "engine/core/Log.h"
#include "game/story/sheets/AdvParserUtil.h"

using namespace game;
using testing::ElementsAre;
using testing::StartsWith;

namespace {

enum class Side { Left, Right };
ENUM_NAMES(Side, Left, Right)

class SheetTest : public testing::Test {
  protected:
    SheetTest() {
        SetLogSink([this](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) errors.emplace_back(text);
        });
    }
    ~SheetTest() override { SetLogSink({}); }

    std::vector<std::string> errors;
};

TEST_F(SheetTest, RowsOfTextBecomeCells) {
    const StringGrid sheet("book:Main", StringGridType::Csv, "a,b\r\nc\n//note,x\n,\n");
    ASSERT_EQ(sheet.Rows().size(), 5u);
    EXPECT_EQ(sheet.SheetName(), "Main");
    EXPECT_EQ(sheet.DataTopRow(), 1);
    EXPECT_EQ(sheet.Rows()[1].Cell("a"), "c");
    EXPECT_TRUE(sheet.Rows()[1].IsEmptyCell("b"));
    EXPECT_TRUE(sheet.Rows()[2].IsCommentOut());
    EXPECT_TRUE(sheet.Rows()[3].IsEmpty());
    EXPECT_FALSE(sheet.Rows()[3].IsCommentOut());
    EXPECT_EQ(StringGrid("dir/Chara%7B%7D.tsv.bytes", StringGridType::Tsv, "").SheetName(), "Chara{}");
}

TEST_F(SheetTest, OfTwoEqualHeadingsTheFirstCounts) {
    const StringGrid sheet("Main", StringGridType::Csv, "Command,Arg1,Command,\nJump,*A,x,y");
    EXPECT_EQ(sheet.ColumnIndex(AdvColumnName::Command), 0);
    EXPECT_EQ(sheet.Columns().size(), 2u);
    EXPECT_THAT(errors, ElementsAre(StartsWith("<color=#ff0000ff>Command</color>  is already contains")));
}

TEST_F(SheetTest, CellsAreReadAsWhatTheyMean) {
    const StringGrid sheet(
        "Main", StringGridType::Tsv,
        "Arg1\tArg2\tArg3\tArg4\tArg5\tArg6\tText\n-12\t1,000.5\tTRUE\tRight\t#FF000080\ta, b ,c\t3x");
    const StringGridRow& row = sheet.Rows()[1];
    EXPECT_EQ(row.ParseCell<int>(AdvColumnName::Arg1), -12);
    EXPECT_EQ(row.ParseCell<float>("Arg2"), 1000.5f);
    EXPECT_TRUE(row.ParseCell<bool>(2));
    EXPECT_EQ(row.ParseCellOptional(AdvColumnName::Arg4, Side::Left), Side::Right);
    EXPECT_EQ(row.ParseCell<Color>(AdvColumnName::Arg5), (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_THAT(row.ParseCellOptionalArray<std::string>(AdvColumnName::Arg6), ElementsAre("a", "b", "c"));
    EXPECT_EQ(row.ParseCellOptional(AdvColumnName::Voice, 7), 7);
    EXPECT_TRUE(errors.empty());

    EXPECT_EQ(row.ParseCellOptional(AdvColumnName::Text, 5), 5);  // no number
    EXPECT_EQ(row.ParseCell<int>(AdvColumnName::Voice), 0);       // no cell
    EXPECT_EQ(errors.size(), 2u);
    float number;
    for (const char* foreign : {"0,5", "-0,125", "1.000,5"}) EXPECT_FALSE(TryParseText(foreign, number)) << foreign;
}

TEST_F(SheetTest, SomeCellsHaveAFormOfTheirOwn) {
    EXPECT_EQ(AdvParserUtil::ParsePivot("TopLeft", {}), Vec2(0, 1));
    EXPECT_EQ(AdvParserUtil::ParsePivot("x=0.2", {}), Vec2(0.2f, 0.5f));
    EXPECT_EQ(AdvParserUtil::ParsePivot("", {3, 4}), Vec2(3, 4));
    EXPECT_THROW(AdvParserUtil::ParsePivot("Above", {}), std::runtime_error);
    EXPECT_EQ(AdvParserUtil::ParseScale3D("2", {}), Vec3(2));
    EXPECT_EQ(AdvParserUtil::ParseScale3D("y=2 x=3", Vec3(1)), Vec3(3, 2, 1));

    const auto onTag = [&](std::string_view name, std::string_view value) {
        return name == "Off" || (name == "Character" && value == "Sei=x");
    };
    EXPECT_EQ(AdvParserUtil::ParseTags("<Off>1 < 2 <b>smile<><Character=Sei=x>", onTag), "1 < 2 <b>smile<>");
}

TEST_F(SheetTest, AnErrorTellsItsPlace) {
    const StringGrid sheet("book:Main", StringGridType::Csv, "h\n\n\n\nA,B");
    EXPECT_EQ(sheet.Rows()[4].ToErrorString("bad"),
              "bad\nMain:5 <color=#ff0000ff> A, B,</color>\n<b>book:Main</b>  : 5");
}

}  // namespace
