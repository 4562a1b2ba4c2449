// The number at the game's icon that says how much there is to see.
#pragma once

#include "engine/device/Device.h"
#include "game/Game.h"

namespace game {

struct NotificationBadgeHelper {
    static void CleanNotificationBadge() { Device::ClearBadge(); }
};

}  // namespace game
