// The header that most menus share. It stays away during the first run.
#pragma once

#include "game/app/SceneView.h"
#include "game/player/PlayerDataService.h"

namespace game {

class M00_05View : public ScreenView<> {
    Ref<Object> _statusHeader;
    Ref<Object> _paidOrb;  // where orbs are spent
    FIELDS(M00_05View, (SceneView), _statusHeader, _paidOrb)

    Task<> PlatformOnFocus(bool isLoad) override;

    Inject<PlayerDataService> _player;
};

}  // namespace game
