// Home's header. It goes when the player hides everything but the picture.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/tabs/StatusHeader.h"

namespace game {

class M00_03View : public ScreenView<> {
    Ref<StatusHeader> _statusHeader;
    Ref<TweenController> _slide;
    FIELDS(M00_03View, (SceneView), _statusHeader, _slide)

    Task<> PlatformOnFocus(bool isLoad) override;

    Inject<SharedValues> _shared;
    Subscription _homeIsShown;
};

}  // namespace game
