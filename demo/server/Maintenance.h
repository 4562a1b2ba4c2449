// The maintenance that a fault announces or begins.
#pragma once

#include "demo/server/Call.h"

namespace demo {

struct Maintenance {
    std::string openAt, closeAt, message;
    std::vector<std::string> types;  // "normal" or "game"
    FIELDS(Maintenance, (), openAt, closeAt, message, types)
};

std::optional<Maintenance> FindMaintenance(Call& call);

}  // namespace demo
