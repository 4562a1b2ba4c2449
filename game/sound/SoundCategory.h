// What players can set the volume of. Cues name their category as it is written here.
#pragma once

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

enum class SoundCategory { LIVE_MUSIC, LIVE_SE, LIVE_VOICE, SYSTEM_MUSIC, SYSTEM_SE, SYSTEM_VOICE };
ENUM_NAMES(SoundCategory, LIVE_MUSIC, LIVE_SE, LIVE_VOICE, SYSTEM_MUSIC, SYSTEM_SE, SYSTEM_VOICE)

}  // namespace game
