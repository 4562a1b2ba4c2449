// A button that goes on clicking while a finger holds it: slowly at first, then faster and faster.
#pragma once

#include "engine/ui/Button.h"
#include "game/Game.h"

namespace game {

class RepeatButton : public Button {
  public:
    // For when the screen is covered while a finger is still there.
    void StopRepeating();

  protected:
    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerExit(const Pointer& pointer) override;
    FIELDS(RepeatButton, (Button))

  private:
    Routine Repeat();
};

}  // namespace game
