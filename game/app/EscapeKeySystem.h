// The back key clicks the button that the screen or dialog in front has named for it, if a finger could
// reach that button too.
#pragma once

#include "engine/ui/Button.h"
#include "game/Game.h"

namespace game {

class EscapeKeySystem : public Tracked {
  public:
    void Initialize();

    // The newest button comes first. One that is added twice must be removed twice.
    void AddButton(Ref<Button> button) { _buttons.insert(_buttons.begin(), button); }
    void RemoveButton(const Ref<Button>& button);

    Event<> OnKeyDownEscape;  // when no button is named
    void PressBack();

  private:
    std::vector<Ref<Button>> _buttons;
};

// On a return button: named while it is there.
class EscapeKeyBindToButton : public Component {
  private:
    void Author() override { _button = Get<Button>(); }
    void OnEnable() override { _escapeKeys->AddButton(_button); }
    void OnDisable() override { _escapeKeys->RemoveButton(_button); }

    Ref<Button> _button;
    FIELDS(EscapeKeyBindToButton, (), _button)
    Inject<EscapeKeySystem> _escapeKeys;
};

}  // namespace game
