// A sheet as a spreadsheet program saves it: cells between tabs. A cell with quotation marks or breaks stands in
// quotation marks itself.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "game/story/script/AdvImportScenarios.h"

namespace game {

// Throws when there is no such file, or it is saved in another form. Breaks within a cell become "\n", as texts write them.
AdvImportedSheet ReadSheetFile(const std::filesystem::path& path);

// Rows between tabs. A cell must have neither tabs nor breaks.
std::string JoinCells(const std::vector<std::string>& cells);

}  // namespace game
