// Binds everything that the link to the server consists of.
#pragma once

#include "engine/core/Container.h"
#include "game/Game.h"

namespace game {

// Needs ScreenServices, AnalyticsEventSender, MasterSubSystem and ClientMaster from others.
void InstallNetwork(Container& services);

}  // namespace game
