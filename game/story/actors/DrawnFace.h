// For the sources of this folder: what all drawn faces have in common, whatever draws them.
#pragma once

#include "game/story/stage/AdvGraphicBase.h"

namespace game {

// Lets a graphic blink and speak; its object must have FacePatterns.
void AddDrawnFace(AdvGraphicBase& graphic);
// As the sheet of this picture says in the columns EyeBlink, LipSynch and Animation.
void SetDrawnFace(AdvGraphicBase& graphic, const AdvGraphicInfo& info);

}  // namespace game
