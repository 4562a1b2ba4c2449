#include <gmock/gmock.h>

#include <regex>

#include "engine/core/Assets.h"
#include "engine/data/Files.h"
#include "game/app/SceneGroupAsset.h"

using namespace game;

namespace {

bool IsMade(const std::string& scene) { return ReadAsset("scenes/" + scene + ".xml").has_value(); }

}  // namespace

// A misspelt code would be a screen that nobody can open.
TEST(SceneTableTest, EveryCodeIsThatOfAScene) {
    SceneGroupAsset table;
    table.Initialize();
    for (const auto& group : table.SceneGroups()) {
        EXPECT_THAT(group.Names, testing::Contains(group.SceneId));
        for (const std::string& name : group.Names) EXPECT_TRUE(IsMade(name)) << name << " of " << group.SceneId;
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
