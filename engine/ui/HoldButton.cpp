#include "engine/ui/HoldButton.h"

namespace engine {

namespace {
constexpr const char* holding = "holding";
}

void HoldButton::OnPointerDown(const Pointer& pointer) {
    Button::OnPointerDown(pointer);
    StopRoutine(holding);
    StartRoutine(Hold(), holding);
}

void HoldButton::OnPointerUp(const Pointer& pointer) {
    StopRoutine(holding);
    Button::OnPointerUp(pointer);
}

void HoldButton::OnPointerExit(const Pointer& pointer) {
    StopRoutine(holding);
    Button::OnPointerExit(pointer);
}

Routine HoldButton::Hold() {
    co_await Seconds(_holdSeconds);
    if (!IsInteractable() || IsBusy()) co_return;
    const Ref<HoldButton> self = this;  // a listener may close the screen
    OnHold.Raise();
    if (self) Tell(_hold);
}

}  // namespace engine
