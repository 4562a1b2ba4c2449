// What fills the places {0}, {1} ... of a text.
#pragma once

#include <vector>

#include "engine/data/Format.h"

namespace game {

using TextArguments = std::vector<FormatValue>;

}  // namespace game
