#include "game/story/script/AdvSelectionManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvEngine.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvSelectionManager>(); });

void AdvSelectionManager::Show() {
    if (_selections.empty()) return;
    _isShowing = true;
    OnShow(*this);
}

bool AdvSelectionManager::TryStartWaitInput() {
    if (_selections.empty()) return false;
    if (!_isShowing) Show();
    return _isWaitInput = true;
}

void AdvSelectionManager::Select(size_t index) {
    if (!_isWaitInput || index >= _selections.size()) return;
    const AdvSelectionItem taken = _selections[index];
    if (taken.expression) _engine->Param().EvaluateExpression(*taken.expression);
    OnSelected(taken);
    Clear();
    _engine->ScenarioPlayer().MainThread().JumpManager().RegisterLabel(taken.jumpLabel);
}

void AdvSelectionManager::Clear() {
    _selections.clear();
    _isShowing = _isWaitInput = false;
    OnClear(*this);
}

}  // namespace game
