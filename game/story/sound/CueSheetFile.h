// A sound of a story is a cue. Rows of the sheet Sound name its cue sheet in the column CueSheet; a voice lies in that
// of its episode, 01_01_012 in story_01_01.
#pragma once

#include "game/story/files/IAssetFile.h"

namespace game {

std::string CueSheetNameOf(const IAssetFile& sound);

}  // namespace game
