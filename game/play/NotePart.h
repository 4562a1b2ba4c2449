// What is judged: whole taps and flicks, and each piece of a hold.
#pragma once

#include "game/Game.h"

namespace game {

enum class NotePart { Tap, HoldBegin, HoldTick, HoldEnd, Flick };

}  // namespace game
