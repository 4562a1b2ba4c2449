#include "demo/server/Maintenance.h"

namespace demo {

using namespace std::chrono_literals;

std::optional<Maintenance> FindMaintenance(Call& call) {
    auto describe = [&](std::chrono::hours begin, const std::string& type, const std::string& message) {
        return Maintenance{(call.now + begin).ToIso(), (call.now + begin + 2h).ToIso(), message, {type}};
    };
    if (auto message = call.Strike("announced")) return describe(1h, "normal", *message);
    if (auto message = call.Strike("closed")) return describe(-1h, "game", *message);
    return {};
}

}  // namespace demo
