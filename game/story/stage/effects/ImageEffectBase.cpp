#include "game/story/stage/effects/ImageEffectBase.h"

#include "engine/render/Screen.h"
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

float ImageEffectBase::PixelsOf(const TexturePtr& picture, const View& view) {
    const Vec2 whole = view.target ? view.target->Size() : Screen::Current()->Size();
    const float shown = view.area == Box() ? whole.x : view.area.Size().x;
    return std::max(whole.x, whole.y) / 640 * picture->Size().x / std::max(shown, 1.0f);
}

}  // namespace game
