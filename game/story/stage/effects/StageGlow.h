// Beside a story's camera: the lamps of a place shine a little over what stands before them. Only what belongs to the
// place gives light, so that nobody's face or shirt does.
#pragma once

#include "engine/ui/Camera.h"
#include "game/Game.h"

namespace game {

class StageGlow : public Component {
    void Wake() override;
    void Show(const View& view) const;
    FIELDS(StageGlow, ())
};

}  // namespace game
