#include "game/story/text/CanvasNovelTextBrPageIcon.h"

namespace game {

void CanvasNovelTextBrPageIcon::LateUpdate() {
    GetObject().transform.SetLocalPosition(Vec3(_novelText->CurrentEndPosition(), 0));
}

}  // namespace game
