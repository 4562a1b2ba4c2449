// The rows from one label to the next, cut into pages.
//
// A page ends behind the first row that turns it (a line that waits and then clears, a pause, a subroutine's call).
// Rows that follow directly and say nothing, such as sounds, belong to it only if EndPage closes them; otherwise they
// open the next page.
#pragma once

#include "game/story/script/AdvScenarioPageData.h"

namespace game {

class AdvCommandScenarioLabel;
class AdvScenarioData;
struct AdvSubroutineInfo;

class AdvScenarioLabelData {
  public:
    using Commands = std::vector<std::shared_ptr<AdvCommand>>;
    // The rows before a sheet's first label have no command that opens them.
    AdvScenarioLabelData(std::string name, std::shared_ptr<AdvCommandScenarioLabel> command, Commands commands);
    AdvScenarioLabelData(const AdvScenarioLabelData&) = delete;  // pages know their label

    const std::string& ScenarioLabel() const { return _name; }
    const AdvCommandScenarioLabel* ScenarioLabelCommand() const { return _command.get(); }
    bool IsSavePoint() const;
    std::string Title() const;

    int PageNum() const { return int(_pages.size()); }
    AdvScenarioPageData* GetPageData(int page) {
        return size_t(page) < _pages.size() ? &_pages[size_t(page)] : nullptr;
    }
    const std::vector<AdvScenarioPageData>& PageDataList() const { return _pages; }
    const Commands& CommandList() const { return _commands; }

    AdvScenarioLabelData* NextLabelData = nullptr;  // in the same sheet

    // Saves tell the calls of subroutines apart by their place among all calls of the label.
    int GetSubroutineCommandIndex(const AdvCommand& command) const;
    int CountSubroutineCommands() const;
    // Where a call returns to: the row behind it, or the next label.
    void SetSubroutineRetunInfo(int subroutineCommandIndex, AdvSubroutineInfo& info);

    // The files of this page and those that may follow, the next ones first, until there are enough. Jumps are followed
    // so many levels deep.
    std::vector<IAssetFile*> MakePreloadFileList(const AdvDataManager& data, int page, int maxFilePreload, int deepLevel);

  private:
    int GetPageEndIndex(int start) const;
    bool IsEndingInJump() const;

    std::string _name;
    std::shared_ptr<AdvCommandScenarioLabel> _command;
    Commands _commands;
    std::vector<AdvScenarioPageData> _pages;
};

}  // namespace game
