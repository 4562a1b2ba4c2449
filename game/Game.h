// What all game code starts from.
#pragma once

namespace engine {}

namespace game {
using namespace engine;
}
