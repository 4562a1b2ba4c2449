#include <gtest/gtest.h>

#include "game/rules/InputTextFilter.h"

namespace game {

TEST(InputTextFilterTest, ALineTakesWhatCanBeShown) {
    const struct {
        char32_t character;
        int index;
        bool isTaken;
    } cases[] = {{U'a', 0, true},       {U'é', 3, true},       {U'の', 0, true},         {U' ', 0, false},
                 {U'\u3000', 0, false}, {U' ', 1, true},       {U'\n', 1, false},        {U'\r', 1, false},
                 {U'\t', 1, false},     {U'\x7F', 1, false},   {U'<', 0, true},          {U'Ж', 0, true},
                 {U'λ', 0, true},       {U'\u202E', 1, false}, {U'\U0001F9A6', 0, false} /* an otter */};
    for (const auto& each : cases) {
        SCOPED_TRACE(int(each.character));
        EXPECT_EQ(FilterCharacter("", each.index, each.character), each.isTaken ? each.character : 0);
    }
}

}  // namespace game
