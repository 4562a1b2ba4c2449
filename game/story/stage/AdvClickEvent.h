// Makes a picture on the stage something to tap: a choice.
#pragma once

#include "engine/ui/Control.h"
#include "game/story/stage/AdvGraphicBase.h"

namespace game {

class AdvClickEvent : public Control {
  public:
    std::function<void()> Click;  // none: taps pass

  private:
    bool StopsPointers() const override { return bool(Click); }
    bool TakesClicks() const override { return bool(Click); }
    bool Covers(Vec2 point) const override;
    void OnClick(const Pointer&) override {
        if (const auto click = Click) click();  // it may take itself away
    }
    FIELDS(AdvClickEvent, (Control))
};

}  // namespace game
