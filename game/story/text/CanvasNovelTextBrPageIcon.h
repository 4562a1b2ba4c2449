// A mark in a story's text that stands behind what has been revealed: a child of the text.
#pragma once

#include "game/story/text/TextMeshNovelText.h"

namespace game {

class CanvasNovelTextBrPageIcon : public Component {
  private:
    Ref<TextMeshNovelText> _novelText;
    FIELDS(CanvasNovelTextBrPageIcon, (), _novelText)

    void LateUpdate() override;
};

}  // namespace game
