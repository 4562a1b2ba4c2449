// Records of a save begin with their version.
#pragma once

#include "engine/data/Binary.h"
#include "game/Game.h"

namespace game {

// Throws BinaryError where this game can't read that version: whoever reads the save leaves the record out.
int32_t ReadVersion(BinaryReader& reader, int32_t newest = 0, int32_t oldest = 0);

}  // namespace game
