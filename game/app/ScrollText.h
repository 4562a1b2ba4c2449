// One line that runs through its mask like a ticker when it is too long for it.
#pragma once

#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class ScrollText : public Component {
  public:
    // Neither starts nor stops the movement.
    void SetText(const std::string& text);
    void StartScroll();
    void StopScroll();

  private:
    Routine Scroll();
    void ResetPositions();
    void OnDisable() override;

    Ref<Object> _rectMask;
    Ref<Text> _baseText;
    FIELDS(ScrollText, (), _rectMask, _baseText)

    Ref<Text> _copy;  // follows the first one
    float _textWidth = 0;
    bool _needsScroll = false, _isScrolling = false;
    Vec3 _basePosition{0};
};

}  // namespace game
