// Names that makers give to ids, as a data file.
#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

struct NameIDTable {
    struct Entry {
        std::string Name, Id;
        FIELDS(Entry, (), Name, Id)
    };
    std::vector<Entry> Table;
    FIELDS(NameIDTable, (), Table)
};

}  // namespace game
