#include "game/story/text/CanvasNovelTextBrPageIcon.h"

namespace game {

void CanvasNovelTextBrPageIcon::LateUpdate() {
    GetObject().transform.SetLocalPosition(Vec3(GetInParent<TextMeshNovelText>()->CurrentEndPosition(), 0));
}

}  // namespace game
