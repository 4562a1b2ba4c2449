// Beside an animation: whether breath goes on below it, which is layer 1 of the movement.
#pragma once

#include "engine/model/FigureMotion.h"
#include "game/Game.h"

namespace game {

struct StateProperty {
    bool _additive = true;

    // The animation begins.
    void OnStateEnter(FigureMotion& animator) const { animator.SetLayerWeight(1, _additive ? 1.f : 0.f); }
};

}  // namespace game
