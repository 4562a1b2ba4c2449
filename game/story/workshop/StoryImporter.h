// Makes an episode of a folder of sheets: one file for each sheet, with its name. Sheets beside the folder belong to all
// episodes. Macros are written out, and everything that the game would only log is a mistake here: cells that can't be
// read, and what the Proofreader finds.
#pragma once

#include <filesystem>

#include "game/story/script/AdvImportScenarios.h"
#include "game/story/workshop/AdvMacroManager.h"

namespace game {

class AdvParamManager;

class StoryImporter {
  public:
    StoryImporter();

    // Throws when a file can't be read.
    AdvImportScenarios Import(const std::filesystem::path& folder);

    // "demo/stories/story_01_01/Start.tsv:12: Arg1: No sheet has the label Bridge"
    const std::vector<std::string>& Mistakes() const { return _mistakes; }
    // What can be played, and looks like a mistake.
    const std::vector<std::string>& Warnings() const { return _warnings; }
    // Files that it names and nobody has made yet: the story goes on without them.
    const std::vector<std::string>& MissingFiles() const { return _missingFiles; }
    // A remark about a row, as writers read it.
    static std::string Describe(const StringGridRow& row, std::string_view message, int column);

    std::vector<std::string> windows;  // that rows may name

  private:
    static AdvImportedSheet ImportScenario(const StringGrid& sheet, const AdvMacroManager& macros,
                                           const AdvParamManager& params);
    void WarnOfHeadings(const StringGrid& sheet);
    void Check(const AdvImportScenarios& scenarios);
    static void Remark(std::vector<std::string>& remarks, const StringGridRow& row, std::string_view message, int column);

    std::vector<std::string> _mistakes, _warnings, _missingFiles;
};

}  // namespace game
