#include <gtest/gtest.h>

#include <climits>

#include "game/story/sheets/AdvParamManager.h"

using namespace game;

namespace {

constexpr const char* paramSheet =
    "Label\tType\tValue\tFileType\n"
    "flag\tBool\ttrue\t\n"
    "count\tInt\t3\t\n"
    "rate\tFloat\t1.5\t\n"
    "name\tString\tAnn\t\n"
    "best\tInt\t10\tSystem\n"
    "pi\tFloat\t3.14\tConst\n"
    "count\tInt\t99\t\n"
    "empty\tBool\t\t\n";

constexpr const char* characterSheet =
    "Key\t//age\thp\tmood\tname\n"
    "\t\tInt\tFeeling\tString\n"
    "\t\tSystem\t\t\n"
    "a\t17\t10\t\tAnn\n"
    "b\t18\tx\t\tBob\n";

class ParameterTest : public testing::Test {
  protected:
    ParameterTest() {
        defaults.ParseGrid(param);
        defaults.ParseGrid(characters);
        params.InitDefaultAll(defaults);
    }
    ExpressionValue Compute(std::string_view text) {
        ExpressionParser expression = params.CompileExpression(text);
        return expression.ErrorMsg().empty() ? params.EvaluateExpression(expression) : ExpressionValue();
    }

    StringGrid param{"Param", StringGridType::Tsv, paramSheet};
    StringGrid characters{"Chara{}", StringGridType::Tsv, characterSheet};
    AdvParamManager defaults, params;
};

TEST_F(ParameterTest, ExpressionsGiveTheirValue) {
    const ExpressionValue none;
    const std::pair<std::string_view, ExpressionValue> cases[] = {
        {"1 + 2 * 3", 7},
        {"(1 + 2) * 3", 9},
        {"10 - 5 - 2", 7},  // equal operators group from the right
        {"8 / 4 / 2", 4},
        {"7 / 2", 3},
        {"count\u00A0+\u30004", 7},
        {"7 / 2.0", 3.5f},
        {"7 % 0", 7},
        {"7 / 0", 0},
        {"-2 * 3", -6},
        {"(1 + 2) - 1", 2},
        {"Floor(2.5) - -1", 3.f},
        {"2 * CeilToInt(1.2)", 4},
        {"FloorToInt(-1.5)", -2},
        {"CeilToInt(99999999999.0)", INT_MAX},
        {"(-2147483647 - 1) / -1", INT_MIN},
        {"2147483647 + 1", INT_MIN},
        {"flag && count >= 3", true},
        {"!(flag || 1 > 2)", false},
        {"TRUE == flag", true},
        {"name == \"Ann\"", true},
        {"\"a b\" + 1", std::string("a b1")},
        {"name + rate", std::string("Ann1.5")},
        {"name + rate * 0 * -1", std::string("Ann0")},
        {"name + 2000000.0", std::string("Ann2000000")},
        {"Chara[a].hp + 1", 11},
        {"Chara[b].name", std::string("Bob")},
        {"Random(3, 3) + 1", 4},
        // Mistakes
        {"Chara[b].hp", none},
        {"Chara[c].hp", none},
        {"nobody", none},
        {"true == 1", none},
        {"flag + 1", none},
        {"name - 1", none},
        {"1 +", none},
        {"1 2", none},
        {"(1 *) 2", none},
        {"1)", none},
        {"Max(1, 2)", none},
        {"Random(1)", none},
        {"", none},
    };
    for (const auto& [text, value] : cases)
        EXPECT_EQ(Compute(text), value) << text << " gave " << ToText(Compute(text));
}

TEST_F(ParameterTest, AssignmentsKeepTypeAndRights) {
    const std::tuple<std::string_view, std::string_view, std::string_view> cases[] = {
        {"count += 1", "count", "4"},       {"count = 2.7", "count", "2"},
        {"rate = 2", "rate", "2"},          {"name += 1", "name", "Ann1"},
        {"count = \"x\"", "count", "2"},    {"count = true", "count", "2"},
        {"name = 5", "name", "Ann1"},       {"pi = 3", "pi", "3.14"},
        {"count = best = 7", "count", "7"}, {"Chara[a].hp -= 3", "Chara[a].hp", "7"},
    };
    for (const auto& [text, name, value] : cases) {
        Compute(text);
        EXPECT_EQ(ToText(params.GetParameter(name)), value) << text;
    }
    EXPECT_TRUE(params.HasChangedSystemParam);

    params.InitDefaultNormal();  // a new game
    EXPECT_EQ(ToText(params.GetParameter("count")), "3");
    EXPECT_EQ(ToText(params.GetParameter("best")), "7");
}

TEST_F(ParameterTest, WhatBelongsToAllGamesWaitsForItsChapter) {
    params.SetParameter("best", 7);
    BinaryWriter writer, again;
    params.Write(writer, AdvParamFileType::System);
    AdvParamManager chapters, first, later;
    first.InitDefaultAll(chapters);
    BinaryReader reader(writer.Bytes());
    first.Read(reader, AdvParamFileType::System);
    EXPECT_TRUE(IsNone(first.GetParameter("best")));
    first.Write(again, AdvParamFileType::System);

    later.InitDefaultAll(chapters);
    BinaryReader rereader(again.Bytes());
    later.Read(rereader, AdvParamFileType::System);
    chapters.ParseGrid(param);
    later.InitDefaultNew();
    EXPECT_EQ(later.GetParameter("best"), ExpressionValue(7));
    EXPECT_EQ(later.GetParameter("count"), ExpressionValue(3));
}

TEST_F(ParameterTest, ACompiledExpressionIsOnlyTried) {
    ExpressionParser raise = params.CompileExpression("count += 1");
    EXPECT_EQ(ToText(params.GetParameter("count")), "3");
    ExpressionParser wrong = params.CompileCondition("count");
    EXPECT_FALSE(wrong.ErrorMsg().empty());
    EXPECT_FALSE(params.EvaluateCondition(wrong));
}

}  // namespace
