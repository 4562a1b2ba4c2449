#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "game/story/workshop/Rehearsal.h"
#include "game/story/workshop/StoryImporter.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* sheets = SOURCE_DIR "/tests/story/sheets/";

class RunTest : public testing::Test {
  protected:
    World world;
    StoryImporter importer;
};

// Page cuts, macros, parameters, branches, subroutines, random jumps, choices, threads, and what writers get wrong.
TEST_F(RunTest, AScenarioRunsAsExpected) {
    Rehearsal rehearsal(importer.Import(std::string(sheets) + "run"));
    EXPECT_THAT(importer.Mistakes(), ElementsAre(HasSubstr("Start.tsv:48: Arg1: No sheet has the label Nowhere"),
                                                 HasSubstr(":49:"), HasSubstr(":57:"), HasSubstr(":82:")));
    rehearsal.choices = {1};
    EXPECT_TRUE(rehearsal.Play());
    const std::string expected = ReadFile(std::string(sheets) + "run/trace.txt").value_or("");
    if (rehearsal.Trace() != expected) WriteFile(BUILD_DIR "/run-trace.txt", rehearsal.Trace());
    EXPECT_TRUE(rehearsal.Trace() == expected) << "compare build/run-trace.txt with tests/story/sheets/run/trace.txt";
}

TEST_F(RunTest, ACircleWithoutAWaitNeitherHangsNorGoesOnForEver) {
    Rehearsal rehearsal(importer.Import(std::string(sheets) + "run"));
    rehearsal.isTracing = false;
    rehearsal.mostFrames = 200;
    EXPECT_TRUE(rehearsal.Play("Endless"));
}

}  // namespace
