// Movements that go on after a load: endless tweens, and clips that are marked for it.
#pragma once

#include "engine/data/Binary.h"
#include "game/Game.h"

namespace engine {
class Object;
}

namespace game {

class AdvAnimationSetting;

struct SavedMovements {
    static void Write(Object& object, BinaryWriter& writer);
    static void Read(Object& object, BinaryReader& reader, const AdvAnimationSetting& clips);
};

}  // namespace game
