// A mark that stands behind what has been revealed of a story's text: a child of that text.
#pragma once

#include "game/story/text/TextMeshNovelText.h"

namespace game {

class CanvasNovelTextBrPageIcon : public Component {
  private:
    FIELDS(CanvasNovelTextBrPageIcon, ())

    void OnEnable() override { LateUpdate(); }
    void LateUpdate() override;
};

}  // namespace game
