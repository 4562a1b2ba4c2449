#include <gtest/gtest.h>

#include "game/story/workshop/Rehearsal.h"

using namespace game;

namespace {

TEST(RunTest, PagesAndLabelsFollowEachOther) {
    World world;
    constexpr const char* sheet =
        "Command\tArg1\tText\n"
        "*Start\n"
        "\t\tHello.\n"
        "\tSei\tSit down.\n"
        "Jump\t*End\n"
        "\t\tNever\n"
        "*End\n"
        "\t\tBye.\n";
    Rehearsal rehearsal({{{"test", {}, {{"Start", sheet}}}}});
    EXPECT_TRUE(rehearsal.Play());
    EXPECT_EQ(rehearsal.Trace(),
              "*Start 0\n  Text \"Hello.\"\n"
              "*Start 1\n  Character Sei \"Sit down.\"\n  Text Sei \"Sit down.\"\n"
              "*Start 2\n  Jump *End\n"
              "*End 0\n  Text \"Bye.\"\n");
}

}  // namespace
