// Makes an episode of a folder of sheets: one file for each sheet, with its name. Sheets beside the folder belong to all
// episodes. Macros are written out, and everything that the game would only log is a mistake here: unknown commands,
// labels that nobody has, cells that can't be read.
//
// What later parts of the engine know of mistakes, they add to Check.
#pragma once

#include <filesystem>

#include "game/story/script/AdvImportScenarios.h"
#include "game/story/workshop/AdvMacroManager.h"

namespace game {

class AdvDataManager;
class AdvParamManager;

class StoryImporter {
  public:
    // Throws when a file can't be read.
    AdvImportScenarios Import(std::filesystem::path folder);

    // "demo/stories/story_01_01/Start.tsv:12: Arg1: No sheet has the label Bridge"
    const std::vector<std::string>& Mistakes() const { return _mistakes; }

  private:
    static AdvImportedSheet ImportScenario(const StringGrid& sheet, const AdvMacroManager& macros,
                                           const AdvParamManager& params);
    void Check(const AdvImportScenarios& scenarios);
    static void CheckLabels(const AdvDataManager& data);
    static void CheckBranches(const AdvDataManager& data);
    static void CheckFiles(const AdvDataManager& data);
    static void CheckCovers(const AdvDataManager& data);

    std::vector<std::string> _mistakes;
};

}  // namespace game
