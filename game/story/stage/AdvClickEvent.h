// Makes a picture on the stage something to tap: a choice.
#pragma once

#include "engine/ui/Control.h"
#include "game/Game.h"

namespace game {

class AdvClickEvent : public Control {
  public:
    std::function<void()> Click;  // none: taps pass

  private:
    bool StopsPointers() const override { return bool(Click); }
    bool TakesClicks() const override { return bool(Click); }
    void OnClick(const Pointer&) override {
        if (const auto click = Click) click();  // it may take itself away
    }
    FIELDS(AdvClickEvent, (Control))
};

}  // namespace game
