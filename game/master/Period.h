// When things of the master are there: songs, events, items.
#pragma once

#include <string_view>

#include "engine/data/DateTime.h"
#include "game/Game.h"

namespace game {

// Both moments belong to it. An empty one sets no bound; one that can't be read counts as closed.
bool IsWithinPeriod(const DateTime& moment, std::string_view openAt, std::string_view closeAt);
bool IsOpenNow(std::string_view openAt, std::string_view closeAt);

}  // namespace game
