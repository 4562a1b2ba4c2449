#include <gmock/gmock.h>

#include <regex>

#include "engine/core/Assets.h"
#include "engine/data/Files.h"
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
TEST(SceneTableTest, EveryCodeIsThatOfAScreen) {
    SceneGroupAsset table;
    table.Initialize();
    for (const auto& group : table.SceneGroups()) {
        EXPECT_TRUE(IsMade(group.SceneId)) << group.SceneId;
        EXPECT_THAT(group.Names, testing::Contains(group.SceneId));
    }
    const std::regex code(R"re("([GM]\d\d_\d\d)")re");
    for (const char* folder : {"/game", "/main"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR + std::string(folder))) {
            const bool knowsOtherBuilds = file.path().stem() == "DebugAutoPlay";
            if (!file.is_regular_file() || knowsOtherBuilds) continue;
            const std::string text = ReadFile(file.path()).value();
            for (std::sregex_iterator found(text.begin(), text.end(), code), end; found != end; ++found)
                EXPECT_TRUE(IsMade((*found)[1])) << (*found)[1] << " in " << file.path();
        }
}
