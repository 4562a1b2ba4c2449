#include "game/menu/parts/RepeatButton.h"

namespace game {

namespace {
constexpr const char* repeating = "repeating";
}

void RepeatButton::StopRepeating() { StopRoutine(repeating); }

void RepeatButton::OnPointerDown(const Pointer& pointer) {
    Button::OnPointerDown(pointer);
    StopRepeating();
    StartRoutine(Repeat(), repeating);
}

void RepeatButton::OnPointerUp(const Pointer& pointer) {
    StopRepeating();
    Button::OnPointerUp(pointer);
}

void RepeatButton::OnPointerExit(const Pointer& pointer) {
    StopRepeating();
    Button::OnPointerExit(pointer);
}

Routine RepeatButton::Repeat() {
    constexpr float firstWait = 1, shorter = 0.2f, shortestWait = 0.1f;
    for (float wait = firstWait;; wait = std::max(wait - shorter, shortestWait)) {
        co_await Seconds(wait);
        Click();
    }
}

}  // namespace game
