#include "game/story/sheets/RecordVersion.h"

#include "game/story/sheets/AdvSystemText.h"

namespace game {

int32_t ReadVersion(BinaryReader& reader, int32_t newest, int32_t oldest) {
    const int32_t version = reader.ReadInt();
    if (version >= oldest && version <= newest) return version;
    throw BinaryError(AdvSystemText::Format(AdvSystemTextId::UnknownVersion, version));
}

}  // namespace game
