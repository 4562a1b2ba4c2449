#include "game/story/stage/effects/ImageEffectBase.h"

#include "game/story/sheets/AdvSystemText.h"

namespace game {

static constexpr int version = 0;

void ImageEffectBase::Write(BinaryWriter& writer) const {
    writer.WriteInt(version);
    writer.WriteBool(IsEnabled());
    writer.WriteText(ValuesAsText());
}

void ImageEffectBase::Read(BinaryReader& reader) {
    if (const int found = reader.ReadInt(); found != version)
        throw BinaryError(AdvSystemText::Format(AdvSystemTextId::UnknownVersion, found));
    SetEnabled(reader.ReadBool());
    ReadValues(reader.ReadText());
}

}  // namespace game
