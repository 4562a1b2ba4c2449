#include "game/app/ScreenGuide.h"

#include "engine/core/World.h"

namespace game {

void ScreenGuide::Update() {
    if (!_isDue || !_guides->IsLookedAt(SceneId(GetScene().Name()))) return;
    _isDue = false;
    _guides->ShowTutorialPages(_pages);
}

}  // namespace game
