#include "game/menu/directory/MenuJump.h"

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Button.h"

namespace game {

static const bool hasShorthand = (AddShorthand("jumpsTo", "MenuJump.screen"), true);

void MenuJump::Wake() {
    Button& button = *Get<Button>();
    const SceneId screen(_screen);
    if (!_menu->CanJumpTo(screen)) button.SetInteractable(false);
    button.Clicked.Subscribe(this, [this, screen] {
        if (screen == "M13_01") _menu->OpenExchangeAsync();
        else _menu->JumpAsync(screen, _keepsMusic);
    });
}

}  // namespace game
