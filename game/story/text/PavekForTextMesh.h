// In the scene of the stories: as long as it is there, all of their texts are read for the screen.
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
