// Hands events to the service that counts what players do. On a desktop there is none: calls are recorded.
#pragma once

#include <utility>

#include "engine/device/DeviceCalls.h"

namespace engine {

class Analytics {
  public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;
    virtual ~Analytics() = default;

    virtual void Start(const std::string& developerKey, const std::string& appId) {
        DeviceCalls::Add("analytics start", developerKey.empty() ? "without a key" : appId);
    }
    virtual void SetCustomerUserId(const std::string& id) { DeviceCalls::Add("analytics user", id); }
    virtual void Send(const std::string& event, const Parameters& parameters) {
        std::string text = event;
        for (auto& [key, value] : parameters) text += " " + key + "=" + value;
        DeviceCalls::Add("analytics", std::move(text));
    }
};

}  // namespace engine
