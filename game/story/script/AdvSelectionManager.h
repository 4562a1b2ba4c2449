// The choices that the reader has. Rows collect them, a page shows them and waits until one is taken.
#pragma once

#include <vector>

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvCommand;
class AdvEngine;

struct AdvSelectionItem {
    std::string jumpLabel;
    std::string text;
    std::shared_ptr<ExpressionParser> expression;  // runs when it is taken; perhaps none
    std::shared_ptr<const AdvCommand> command;     // whose row it is
};

class AdvSelectionManager {
  public:
    Event<AdvSelectionManager&> OnShow, OnClear;
    Event<const AdvSelectionItem&> OnSelected;

    void AddSelection(AdvSelectionItem item) { _selections.push_back(std::move(item)); }
    const std::vector<AdvSelectionItem>& Selections() const { return _selections; }

    void Show();
    bool TryStartWaitInput();  // false: there is nothing to choose
    bool IsShowing() const { return _isShowing; }
    bool IsWaitInput() const { return _isWaitInput; }

    // The reader takes one. Not before the page waits for it.
    void Select(size_t index);
    void Clear();

  private:
    Inject<AdvEngine> _engine;
    std::vector<AdvSelectionItem> _selections;
    bool _isShowing = false, _isWaitInput = false;
};

}  // namespace game
