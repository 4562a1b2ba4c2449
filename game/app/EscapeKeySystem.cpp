#include "game/app/EscapeKeySystem.h"

#include <algorithm>

#include "engine/ui/Ui.h"

namespace game {

void EscapeKeySystem::Initialize() {
    Ui::Current().KeyPressed.Subscribe(this, [this](const InputEvent& event) {
        if (event.key == Key::Escape && !event.repeated) PressBack();
    });
}

void EscapeKeySystem::RemoveButton(const Ref<Button>& button) {
    const auto found = std::ranges::find(_buttons, button);
    if (found != _buttons.end()) _buttons.erase(found);
}

void EscapeKeySystem::PressBack() {
    std::erase_if(_buttons, [](const Ref<Button>& button) { return !button; });  // went without a word
    if (_buttons.empty()) return OnKeyDownEscape();
    for (const Ref<Button>& entry : std::vector(_buttons)) {
        Button* button = entry.Get();
        if (!button || !button->IsActiveAndEnabled()) continue;
        if (Ui::Current().FindClickTarget(button->WindowArea().Center()) != button) continue;  // covered
        button->Click();
        return;
    }
}

}  // namespace game
