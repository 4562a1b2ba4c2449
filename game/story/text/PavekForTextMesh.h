// Comes with each message window: as long as there is one, all texts of the stories are read for the screen.
#pragma once

#include "engine/core/Component.h"
#include "game/Game.h"

namespace game {

class PavekForTextMesh : public Component {
  private:
    FIELDS(PavekForTextMesh, ())

    void Wake() override;
    void OnDestroy() override;
};

}  // namespace game
