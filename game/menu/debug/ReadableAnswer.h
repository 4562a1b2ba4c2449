// A server's answer as makers read it.
#pragma once

#include <string>
#include <vector>

#include "game/Game.h"

namespace game {

// A line for each value. What could log somebody in is masked. An answer that is no JSON stays as it is.
std::vector<std::string> ReadableAnswer(std::string_view body);

// Tells only whether there is one.
std::string MaskedSecret(std::string_view secret);

}  // namespace game
