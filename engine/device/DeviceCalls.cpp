#include "engine/device/DeviceCalls.h"

namespace engine {

namespace {
std::vector<DeviceCall> calls;
}

void DeviceCalls::Add(std::string_view name, std::string details) {
    constexpr std::size_t most = 500;
    if (calls.size() == most) calls.erase(calls.begin(), calls.begin() + most / 2);
    calls.push_back({std::string(name), std::move(details)});
}

const std::vector<DeviceCall>& DeviceCalls::All() { return calls; }

std::vector<std::string> DeviceCalls::Of(std::string_view name) {
    std::vector<std::string> details;
    for (const DeviceCall& call : calls)
        if (call.name == name) details.push_back(call.details);
    return details;
}

void DeviceCalls::Clear() { calls.clear(); }

}  // namespace engine
