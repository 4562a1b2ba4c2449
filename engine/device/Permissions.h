// What a phone's owner must allow by name. A desktop asks nobody: the answer comes at once, from a script.
#pragma once

#include <set>

#include "engine/core/Task.h"
#include "engine/device/DeviceCalls.h"

namespace engine {

class Permissions {
  public:
    virtual ~Permissions() = default;

    virtual bool IsGranted(const std::string& permission) { return _granted.contains(permission); }

    // Ends when the owner has answered; IsGranted tells how.
    virtual Task<> Request(std::string permission) {
        DeviceCalls::Add("permission", permission);
        if (grantsRequests) _granted.insert(permission);
        co_return;
    }

    bool grantsRequests = true;

  private:
    std::set<std::string> _granted;
};

}  // namespace engine
