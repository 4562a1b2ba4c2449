// A button that also notices when a finger stays on it, and sounds then, too. It clicks all the same when the finger is
// lifted, unless it is only there to be held.
#pragma once

#include "engine/ui/Button.h"

namespace engine {

class HoldButton : public Button {
  protected:
    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerExit(const Pointer& pointer) override;
    void OnClick(const Pointer& pointer) override;

    MethodRef _hold;  // called once for each press
    float _holdSeconds = 0.5f;
    FIELDS(HoldButton, (Button), _hold, _holdSeconds)

  private:
    Routine Hold();
};

}  // namespace engine
