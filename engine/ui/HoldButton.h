// A button that also notices when a finger stays on it. It clicks all the same when the finger is lifted.
#pragma once

#include "engine/ui/Button.h"

namespace engine {

class HoldButton : public Button {
  public:
    Event<> OnHold;  // once for each press

  protected:
    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerExit(const Pointer& pointer) override;

    MethodRef _hold;
    float _holdSeconds = 0.5f;
    FIELDS(HoldButton, (Button), _hold, _holdSeconds)

  private:
    Routine Hold();
};

}  // namespace engine
