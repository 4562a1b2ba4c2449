// Asks the owner of the device for one permission.
#pragma once

#include "engine/device/Permissions.h"
#include "game/Game.h"

namespace game {

struct PermissionHelper {
    // Whether the game has it afterwards. Nothing is shown if it has it already.
    static Task<bool> RequestPermissionAsync(Permissions& permissions, std::string permission) {
        if (permissions.IsGranted(permission)) co_return true;
        co_await permissions.Request(permission);
        co_return permissions.IsGranted(permission);
    }
};

}  // namespace game
