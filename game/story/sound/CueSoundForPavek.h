// The game's own sound system, for the sounds of a story. This one has none: it is for silent stagings.
#pragma once

#include "engine/audio/SoundSource.h"
#include "game/Game.h"

namespace game {

class CueSoundForPavek {
  public:
    virtual ~CueSoundForPavek() = default;
    virtual std::unique_ptr<SoundSource> CreateSource() { return nullptr; }
};

}  // namespace game
