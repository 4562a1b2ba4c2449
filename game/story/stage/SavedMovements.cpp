#include "game/story/stage/SavedMovements.h"

#include "engine/core/Object.h"

namespace game {

void SavedMovements::Write(Object&, BinaryWriter& writer) {
    writer.WriteBuffer([&] { writer.WriteInt(0); });
    writer.WriteBuffer([&] { writer.WriteInt(0); });
}

void SavedMovements::Read(Object&, BinaryReader& reader) {
    reader.SkipBuffer();
    reader.SkipBuffer();
}

}  // namespace game
