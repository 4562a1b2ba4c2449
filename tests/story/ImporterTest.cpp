// What writers get wrong is told with its place.
#include <gmock/gmock.h>

#include "engine/core/World.h"
#include "game/story/workshop/StoryImporter.h"

using namespace game;
using testing::ElementsAre;

namespace {

TEST(ImporterTest, EveryMistakeIsToldWithItsPlace) {
    World world;
    StoryImporter importer;
    const std::string folder = SOURCE_DIR "/tests/story/sheets/mistakes/";
    const AdvImportScenarios scenarios = importer.Import(folder);
    std::vector<std::string> mistakes = importer.Mistakes();
    for (std::string& mistake : mistakes)
        for (size_t at; (at = mistake.find(folder)) != mistake.npos;) mistake.erase(at, folder.size());
    EXPECT_THAT(
        mistakes,
        ElementsAre("Macro.tsv:10: Command: Good is already contains ", "Param.tsv:2: Value:  Parse Error",
                    "Param.tsv:4: Label: met is already contaisn", "Start.tsv:10: Command: The macro calls itself",
                    "Start.tsv:12: PageCtrl:  Can not use entity in PageCtrl",
                    "Start.tsv:3: Command: This row is no command (did you mean 'Se'?)",
                    "Start.tsv:4: Arg6: The value of cell 3 doesn't fit its column: long",
                    "Start.tsv:5: Arg1: End is no label: labels begin with *",
                    "Start.tsv:6: Arg1: The expression isn't complete",
                    "Start.tsv:7: PageCtrl: The value of cell 4 doesn't fit its column: input",
                    "Start.tsv:12: PageCtrl: The value of cell 4 doesn't fit its column: &met",
                    "Start.tsv:16: Arg1: There is no parameter coins", "Start.tsv:17: WaitType: UNKNOWN WaitType",
                    "Start.tsv:13: Command: The label Start stands twice in Start.tsv: the rows "
                    "below the second are left out",
                    "Start.tsv:11: Arg1: No sheet has the label Gone (Start.tsv:11 -> MACRO Macro.tsv : 8 )",
                    "Start.tsv:9: Command: There is no If for this before it",
                    "Start.tsv:7: Voice: No file ends like 01.02: names have no dots",
                    "Sound.tsv:3: FileName: The row bell plays the same file with another volume, intro or cue sheet",
                    "Sound.tsv:4: FileName: No file ends like st.nicolas: names have no dots"));
    EXPECT_NE(scenarios.chapters[0].dataList[0].text.find("He said \"Go\",\\nand went."), std::string::npos);
}

}  // namespace
