#include "game/app/ScreenLink.h"

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Button.h"

namespace game {

static const bool hasShorthand = (AddShorthand("leadsTo", "ScreenLink.screen"), true);

void ScreenLink::Wake() {
    Button& button = *Get<Button>();
    if (!_presenter->IsMade(SceneId(_screen))) button.SetInteractable(false);
    button.Clicked.Subscribe(this, [this] { _presenter->NavigateAsync(SceneId(_screen)); });
}

}  // namespace game
