// Shows and sounds what happens on the lanes. This one does nothing; the play scene has one that does.
#pragma once

#include "engine/core/Component.h"
#include "game/Game.h"

namespace game {

class EffectPlayer : public Component {
  public:
    virtual Task<> Initialize() { return {}; }  // loads what it needs
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void CreateEmptyTapEffect() {}  // a touch that met no note
};

}  // namespace game
