// What writers get wrong is told with its place.
#include <unistd.h>

#include <gmock/gmock.h>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "game/story/workshop/SheetFile.h"
#include "game/story/workshop/StoryImporter.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr std::string_view folder = SOURCE_DIR "/tests/story/sheets/mistakes/";

std::vector<std::string> WithoutFolder(std::vector<std::string> remarks) {
    for (std::string& remark : remarks)
        for (size_t at; (at = remark.find(folder)) != remark.npos;) remark.erase(at, folder.size());
    return remarks;
}

TEST(ImporterTest, EveryMistakeIsToldWithItsPlace) {
    World world;
    StoryImporter importer;
    const AdvImportScenarios scenarios = importer.Import(folder);
    EXPECT_THAT(
        WithoutFolder(importer.Mistakes()),
        ElementsAre("Macro.tsv:10: Command: Good is already contains ",
                    "Start.tsv:21: Text: A cell that begins with a quotation mark ends with one, too, and those within it "
                    "are doubled",
                    "Param.tsv:2: Value:  Parse Error",
                    "Param.tsv:4: Label: met is already contaisn", "Start.tsv:10: Command: The macro calls itself",
                    "Start.tsv:11: Command: The macro needs a column Delay in this sheet",
                    "Start.tsv:12: PageCtrl:  Can not use entity in PageCtrl",
                    "Start.tsv:3: Command: This row is no command (did you mean 'Se'?)",
                    "Start.tsv:4: Arg6: The value of cell 3 doesn't fit its column: long",
                    "Start.tsv:5: Arg1: End is no label: labels begin with *",
                    "Start.tsv:6: Arg1: The expression isn't complete",
                    "Start.tsv:7: PageCtrl: The value of cell 4 doesn't fit its column: input",
                    "Start.tsv:12: PageCtrl: The value of cell 4 doesn't fit its column: &met",
                    "Start.tsv:16: Arg1: There is no parameter coins", "Start.tsv:17: WaitType: UNKNOWN WaitType",
                    "Start.tsv:19: Arg2: There is no Blurr here (did you mean 'Blur'?)",
                    "Start.tsv:20: Arg1: There is no Iriss here (did you mean 'Iris'?)",
                    "Start.tsv:24: Arg6: The value of cell 3 doesn't fit its column: soon",
                    "Start.tsv:25: Arg4: The value of cell 12 doesn't fit its column: middle",
                    "Start.tsv:26: Arg2: There is no SpriteCamra here (did you mean 'SpriteCamera'?)",
                    "Start.tsv:27: Arg2: The column Arg2 needs a value",
                    "Start.tsv:28: Arg1: There is no SE here (did you mean 'Se'?)",
                    "Start.tsv:13: Command: The label Start stands twice in Start.tsv: the rows "
                    "below the second are left out",
                    "Warnings.tsv:22: Command: The rows above the first label are called Warnings like their sheet: this "
                    "one needs another name",
                    "Start.tsv:11: Arg1: No sheet has the label Gone (Start.tsv:11 -> MACRO Macro.tsv : 8 )",
                    "Start.tsv:29: Arg1: No sheet has the label Gone",
                    "Start.tsv:9: Command: There is no If for this before it",
                    "Start.tsv:7: Voice: No file ends like 01.02: names have no dots",
                    "Sound.tsv:3: FileName: The row bell plays the same file with another volume, intro or cue sheet",
                    "Sound.tsv:4: FileName: No file ends like st.nicolas: names have no dots",
                    "Start.tsv:18: Text: <param=coin>: There is no parameter coin",
                    "Start.tsv:18: WindowType: There is no Fone here",
                    "Start.tsv:18: Face: Koharu knows no smlie (did you mean 'smile'?)",
                    "Start.tsv:18: Effect: Koharu knows no notee (did you mean 'note'?)",
                    "Start.tsv:18: Eye: Koharu knows no Rikku (did you mean 'Riku'?)",
                    "Start.tsv:18: Anim1: Koharu knows no wavee (did you mean 'wave'?)",
                    "Start.tsv:23: Arg1: There is no Koharru here (did you mean 'Koharu'?)"));
    EXPECT_THAT(
        WithoutFolder(importer.Warnings()),
        ElementsAre("Warnings.tsv:1: Fase: warning: No row reads this column (did you mean 'Face'?)",
                    "Warnings.tsv:13: Text: warning: There is no tag <colr=red>: readers see it as it stands there",
                    "Warnings.tsv:16: Text: warning: The tag <mark=#ffff00> changes nothing here",
                    "Warnings.tsv:17: Voice: warning: This voice says another line already",
                    "Warnings.tsv:19: Arg1: warning: The place's name is too long: it is cut",
                    "Warnings.tsv:20: Arg1: warning: The speaker's name is too long: it is cut",
                    "Warnings.tsv:8: Arg1: warning: Flashes white: write black here, too",
                    "Warnings.tsv:9: Arg2: warning: Stop leaves it where it is just then: SkipEffect completes the "
                    "movement",
                    "Warnings.tsv:11: Arg1: warning: After BgEventOff artists aren't seen before the next Bg",
                    "Warnings.tsv:12: Arg6: warning: Time needs 1.5 s to cover the screen",
                    "Warnings.tsv:4: Voice: warning: The next voice cuts this one: nobody waits for its end",
                    "Warnings.tsv:5: PageCtrl: warning: The line is gone when its choices come: Next in the column "
                    "PageCtrl keeps it",
                    "Warnings.tsv:21: Voice: warning: Nobody hears this voice: the row has no text",
                    "Warnings.tsv:3: Arg6: warning: Without a time the story stops here in auto mode",
                    "Warnings.tsv:14: Command: warning: The story stops here: no screen ends this wait",
                    "Warnings.tsv:15: Command: warning: The story stops here: no screen ends this wait",
                    "Warnings.tsv:17: Text: warning: The last 57 characters don't fit the window",
                    "Warnings.tsv:18: Command: warning: The story waits for a tap here, and there is no line: WaitInput "
                    "waits without a window"));
    EXPECT_THAT(WithoutFolder(importer.MissingFiles()),
                ElementsAre("Character.tsv:3: FileName: There is no file models/riku_ballet",
                            "Sound.tsv:2: FileName: There is no file ScenarioResources/Sound/SE/bell.wav",
                            "Warnings.tsv:20: Voice: There is no voice hello_1: those of this episode are called "
                            "mistakes_001 and so on"));
    EXPECT_NE(scenarios.chapters[0].dataList[0].text.find("He said \"Go\",\\nand went."), std::string::npos);
}

// Nine macros of ten rows stand for a thousand million.
TEST(ImporterTest, MacrosDontFillTheMemory) {
    for (const std::string row : {"\t%Text\n", "\t%Text%Text%Text%Text%Text%Text%Text%Text\n"}) {
        std::string sheet = "Command\tText\n";
        for (int level = 0; level < 9; ++level) {
            sheet += Join("*Level", level, "\n");
            for (int i = 0; i < 10; ++i) sheet += Join("Level", level + 1, row);
            sheet += "EndMacro\n";
        }
        AdvMacroManager macros;
        const StringGrid definitions("Macro", StringGridType::Tsv, sheet);
        macros.AddMacroSheet(definitions);
        const StringGrid story("Start", StringGridType::Tsv, "Command\tText\nLevel0\tha");
        std::vector<std::string> mistakes;
        StringGridRow::onError = [&](const StringGridRow&, std::string_view message, int) {
            mistakes.emplace_back(message);
        };
        std::deque<StringGridRow> rows;
        EXPECT_TRUE(macros.TryExpandMacro(story.Rows()[1], rows));
        StringGridRow::onError = nullptr;
        EXPECT_THAT(mistakes, ElementsAre("The macro stands for too many rows, or for too long ones"));
    }
}

TEST(ImporterTest, AnEpisodeIsFoundFromWithinItsFolder) {
    World world;
    const auto folder = std::filesystem::current_path();
    const ScopeGuard back([&] { std::filesystem::current_path(folder); });
    std::filesystem::current_path(SOURCE_DIR "/demo/stories/story_01_01");
    for (const char* path : {".", "../story_01_01", "../story_01_01/"}) {
        StoryImporter importer;
        EXPECT_EQ(importer.Import(path).chapters[0].chapterName, "story_01_01");
        EXPECT_THAT(importer.Mistakes(), testing::IsEmpty()) << "sheets beside the folder belong to it";
    }
}

TEST(ImporterTest, ASheetSavedInAnotherFormIsRefused) {
    const auto path = std::filesystem::temp_directory_path() / Join("vantrel-sheet-", getpid(), ".tsv");
    for (const std::string_view text : {"Text\tVoice\nCaf\xE9\t\n", "\xFF\xFET", "Command;Text\n;Hello.\n"}) {
        WriteFile(path, text);
        EXPECT_THROW(ReadSheetFile(path), std::runtime_error) << text;
    }
    std::filesystem::remove(path);
}

TEST(ImporterTest, TheEpisodesAreFreeOfRemarks) {
    World world;
    for (const auto& episode : std::filesystem::directory_iterator(SOURCE_DIR "/demo/stories")) {
        if (!episode.is_directory()) continue;
        StoryImporter importer;
        importer.Import(episode.path());
        for (const auto* remarks : {&importer.Mistakes(), &importer.Warnings(), &importer.MissingFiles()})
            EXPECT_THAT(*remarks, testing::IsEmpty());
    }
}

}  // namespace
