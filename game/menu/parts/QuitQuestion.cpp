#include "game/menu/parts/QuitQuestion.h"

#include "engine/core/World.h"

namespace game {

void QuitQuestion::Wake() {
    _escapeKeys->OnKeyDownEscape.Subscribe(this, [this] { Ask(); });
}

Task<> QuitQuestion::Ask() {
    const bool isInFront = _screens->IsCurrentScene(SceneId(GetScene().Name())) && !_screens->IsDialogShowing();
    if (!isInFront || !_screens->CanInput()) co_return;
    if (co_await _screens->ShowCommonDialogAsync("D01_01_08") == 1) World::Current().Quit();
}

}  // namespace game
