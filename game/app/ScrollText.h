// One line that runs through its mask like a ticker when it is too long for it.
#pragma once

#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class ScrollText : public CanvasItem {
  public:
    // Neither starts nor stops the movement.
    void SetText(const std::string& text);
    void StartScroll();
    void StopScroll();

  private:
    Routine Scroll();
    // Both texts, so far on their way to the left.
    void Place(float way);
    void Measure();
    void Refit();
    void Wake() override;
    void OnEnable() override { Refit(); }
    void OnDisable() override;
    void Author() override {
        if (!_rectMask) _rectMask = GetObject();
    }

    Ref<Object> _rectMask;  // none: its own object
    Ref<Text> _baseText;
    FIELDS(ScrollText, (), _rectMask, _baseText)

    Ref<Text> _copy;  // follows the first one
    float _textWidth = 0;
    bool _needsScroll = false, _isWanted = false, _isScrolling = false;
    Vec2 _basePosition{0};
};

}  // namespace game
