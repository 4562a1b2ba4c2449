// What the game has asked of the device, for tests, tours and debug screens. Nothing of it is logged or
// leaves the program.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct DeviceCall {
    std::string name;  // such as "vibrate" or "browser"
    std::string details;
};

class DeviceCalls {
  public:
    static void Add(std::string_view name, std::string details = {});
    static const std::vector<DeviceCall>& All();                // the newest is last; old ones are forgotten
    static std::vector<std::string> Of(std::string_view name);  // the details of each such call
    static void Clear();
};

}  // namespace engine
