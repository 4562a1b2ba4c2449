// The writers' tool: checks and imports sheets, and reads an episode without a display.
#include <filesystem>
#include <iostream>

#include "engine/core/Chance.h"
#include "engine/core/CommandLine.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/story/workshop/Rehearsal.h"
#include "game/story/workshop/StoryImporter.h"

using namespace game;

namespace {

constexpr const char* help = R"(Stories of Vantrel are folders of sheets, such as demo/stories/story_01_01.

  story FOLDER [options]   reads the episode at once and prints each label, page and command

  --from LABEL             begins there instead of at "Start"
  --choose 2,1             takes the second choice, then the first; later ones are the first again
  --seed N                 draws the same random jumps each time
  --import FILE            writes the episode for the game instead of reading it
  --complete               pictures, artists and sounds that aren't there are mistakes, too

Mistakes in the sheets are told with file, row and column; an episode that has any isn't written. Warnings don't stop it.
)";

int Run(int count, const char* const* words) {
    std::string from = "Start", output;
    std::vector<int> choices;
    unsigned seed = 0;
    bool wantsHelp = false, isComplete = false;
    CommandLine line;
    line.Flag("--help", wantsHelp);
    line.Value("--from", from);
    line.Value("--choose", choices);
    line.Value("--seed", seed);
    line.Value("--import", output);
    line.Flag("--complete", isComplete);
    if (count < 2 || words[1][0] == '-') {
        std::cout << help;
        return count < 2;
    }
    line.Read(count - 1, words + 1);
    if (!std::filesystem::is_directory(words[1])) throw std::runtime_error(Join("There is no folder ", words[1]));

    int errors = 0;
    World world;
    SetLogSink([&](LogLevel level, std::string_view) { errors += level == LogLevel::Error; });
    StoryImporter importer;
    const AdvImportScenarios scenarios = importer.Import(words[1]);
    for (const auto* remarks : {&importer.Warnings(), &importer.MissingFiles(), &importer.Mistakes()})
        for (const std::string& remark : *remarks) std::cerr << remark << "\n";
    if (errors > 0 || !importer.Mistakes().empty() || (isComplete && !importer.MissingFiles().empty())) return 1;
    if (!output.empty()) return WriteFile(output, WriteJson(scenarios)) ? 0 : 1;

    if (seed) SeedChance(seed);
    Rehearsal rehearsal(scenarios);
    for (int& choice : choices) --choice;
    rehearsal.choices = choices;
    StringGridRow::onError = [](const StringGridRow& row, std::string_view message, int column) {
        LogError(StoryImporter::Describe(row, message, column));
    };
    const bool isOver = rehearsal.Play(from);
    std::cout << rehearsal.Trace();
    if (!isOver) std::cerr << "The episode doesn't come to its end\n";
    return !isOver || errors > 0;
}

}  // namespace

int main(int count, char** words) {
    try {
        return Run(count, words);
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
