#include "game/play/debug/UIDebugInvincible.h"

namespace game {

Task<> UIDebugInvincible::Start() {
    Show();
    return {};
}

void UIDebugInvincible::Switch() {
    _play->SwitchInvincible();
    Show();
}

void UIDebugInvincible::Show() { _buttonText->SetText(_play->IsInvincible ? "Invin[On]" : "Invin[Off]"); }

}  // namespace game
