// An episode as the build has made it of the writers' sheets: macros written out, mistakes ruled out. It lies in the
// content under the episode's name followed by ".scenarios".
#pragma once

#include "game/story/sheets/StringGrid.h"

namespace game {

struct AdvImportedSheet {
    std::string name;  // of the file, for messages
    std::string text;  // cells between tabs; the first row holds the headings

    // Where the rows come from: their numbers in the writer's file, and how macros made some of them.
    std::vector<int> rowNumbers;
    std::map<std::string, std::string> origins;  // by the row's index
    // Rows that name parameters, by the row's index: their cells as written.
    std::map<std::string, std::vector<std::string>> entities;

    std::unique_ptr<const StringGrid> MakeGrid() const;

    FIELDS(AdvImportedSheet, (), name, text, rowNumbers, origins, entities)
};

struct AdvChapterData {
    std::string chapterName;
    std::vector<AdvImportedSheet> settingList;
    std::vector<AdvImportedSheet> dataList;  // scenarios

    FIELDS(AdvChapterData, (), chapterName, settingList, dataList)
};

struct AdvImportScenarios {
    std::vector<AdvChapterData> chapters;

    FIELDS(AdvImportScenarios, (), chapters)
};

}  // namespace game
