#include <gmock/gmock.h>

#include <set>

#include "engine/core/Assets.h"
#include "engine/data/Json.h"
#include "game/app/SceneGroupAsset.h"

using namespace game;

namespace {

bool IsMade(const std::string& scene) { return ReadAsset("scenes/" + scene + ".xml").has_value(); }

}  // namespace

// Screens open without the headers and tabs that aren't made yet. Whoever makes one takes it off this list.
TEST(SceneTableTest, EveryHeaderIsMade) {
    const auto written = ReadJson<SceneGroupAsset>(*ReadAsset("data/SceneGroupAsset.json"));
    for (const auto& group : written.SceneGroups())
        for (const std::string& name : group.Names)
            EXPECT_TRUE(name == group.SceneId || IsMade(name)) << name << " of " << group.SceneId;
}

// A misspelt code would be a screen that nobody can open.
TEST(SceneTableTest, EveryRowIsAScreenOfItsOwnCode) {
#define CODE(code) #code,
    std::set<std::string> codes = {SCREEN_CODES(CODE) "G90_01", "M91_01", "M92_01", "M93_01"};
#undef CODE
    SceneGroupAsset table;
    table.Initialize();
    for (const auto& group : table.SceneGroups()) {
        EXPECT_TRUE(codes.contains(group.SceneId) || IsMade(group.SceneId)) << group.SceneId;
        EXPECT_THAT(group.Names, testing::Contains(group.SceneId));
    }
}
