// A sound of a story is a cue. Its row names the cue sheet in the column CueSheet. A voice whose row names none lies in
// that of its episode, 01_01_012 in story_01_01.
#pragma once

#include "game/story/files/IAssetFile.h"

namespace game {

std::string CueSheetNameOf(const IAssetFile& sound);

}  // namespace game
