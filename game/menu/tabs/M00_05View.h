// The header that most menus share. It stays away during the first run.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/tabs/StatusHeader.h"

namespace game {

class M00_05View : public ScreenView<> {
    Ref<StatusHeader> _statusHeader;
    Ref<Object> _paidOrb;  // where orbs are spent
    FIELDS(M00_05View, (SceneView), _statusHeader, _paidOrb)

    Task<> PlatformOnFocus(bool isLoad) override;
};

}  // namespace game
