#include "game/menu/web/PageLink.h"

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Button.h"

namespace game {

static const bool hasShorthand = (AddShorthand("opensPage", "PageLink.key"), true);

void PageLink::Wake() {
    Get<Button>()->Clicked.Subscribe(this, [this] {
        if (_inBrowser) _links->OpenLinkInBrowser(_key);
        else _links->OpenLinkInWebViewAsync(_key);
    });
}

}  // namespace game
