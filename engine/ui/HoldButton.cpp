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

void HoldButton::OnClick(const Pointer& pointer) {
    if (_click.IsSet() || !_hold.IsSet()) Button::OnClick(pointer);
}

Routine HoldButton::Hold() {
    co_await Seconds(_holdSeconds);
    if (!_hold.IsSet() || !IsInteractable() || IsBusy()) co_return;
    Tell(_hold);
}

}  // namespace engine
