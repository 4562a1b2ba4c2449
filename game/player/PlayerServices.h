// Binds the player's data and the services of all features.
#pragma once

#include "engine/core/Container.h"
#include "game/Game.h"

namespace game {

// Needs the link to the server, the master data, LiveSessionRecord and AnalyticsEventSender from others.
void BindPlayerServices(Container& services);

}  // namespace game
