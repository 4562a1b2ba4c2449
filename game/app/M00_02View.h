// Opening this screen takes the game back to its title.
#pragma once

#include "game/app/RebootService.h"
#include "game/app/SceneView.h"

namespace game {

class M00_02View : public ScreenView<RebootService> {
    FIELDS(M00_02View, (SceneView))
    Task<> Start() override;
};

}  // namespace game
