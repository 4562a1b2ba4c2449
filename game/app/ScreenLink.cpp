#include "game/app/ScreenLink.h"

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Button.h"

namespace game {

static const bool hasShorthand = (AddShorthand("leadsTo", "ScreenLink.screen"), true);

void ScreenLink::Author() {
    if (!_sceneGroups->Find(SceneId(_screen)))
        throw std::runtime_error("there is no screen '" + _screen + "' in data/SceneGroupAsset.json");
}

void ScreenLink::Wake() {
    Get<Button>()->Clicked.Subscribe(this, [this] { _presenter->NavigateAsync(SceneId(_screen)); });
}

}  // namespace game
