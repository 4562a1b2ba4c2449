// The rows that a reader gets between two turns of the page.
#pragma once

#include "game/story/script/AdvCommand.h"

namespace game {

class AdvCommandText;
class AdvDataManager;
class AdvScenarioLabelData;

class AdvScenarioPageData {
  public:
    using Commands = std::span<const std::shared_ptr<AdvCommand>>;
    AdvScenarioPageData(AdvScenarioLabelData& label, int pageNo, Commands commands)
        : _label(&label), _pageNo(pageNo), _commands(commands) {}
    void Init();

    AdvScenarioLabelData& ScenarioLabelData() const { return *_label; }
    int PageNo() const { return _pageNo; }
    Commands CommandList() const { return _commands; }
    // None behind the last one.
    std::shared_ptr<AdvCommand> GetCommand(int index) const;
    int IndexOf(const AdvCommand& command) const;  // or that behind the last one
    // For saves without branches: behind the branches that are open at this row.
    int GetIfSkipCommandIndex(int index) const;

    // ---- Its lines
    const std::vector<AdvCommandText*>& TextDataList() const { return _texts; }
    void AddTextData(AdvCommandText& text) { _texts.push_back(&text); }
    bool IsEmptyText() const { return _texts.empty(); }
    // The language leaves this page out.
    bool IsSkipPageByLanguage() const;

    // The last window that a row names; empty: none does.
    const std::string& MessageWindowName() const { return _windowName; }
    void SetMessageWindowName(std::string_view name) {
        if (!name.empty()) _windowName = name;
    }
    bool IsInitMessageWindowFirst() const;  // before any line

    // What its rows need, and where they may lead to.
    const std::vector<AdvCommand*>& LoadingCommands() const { return _loadingCommands; }
    struct JumpTarget {
        AdvScenarioLabelData* label;
        bool isChoice;  // of the reader, not of the sheet
    };
    const std::vector<JumpTarget>& GetJumpTargetLabels(const AdvDataManager& data);

  private:
    AdvScenarioLabelData* _label;
    int _pageNo;
    Commands _commands;
    std::vector<AdvCommandText*> _texts;
    std::string _windowName;
    std::vector<AdvCommand*> _loadingCommands;
    std::optional<std::vector<JumpTarget>> _jumpTargets;
};

}  // namespace game
