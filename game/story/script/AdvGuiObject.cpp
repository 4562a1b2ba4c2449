#include "game/story/script/AdvGuiObject.h"

#include "game/story/script/AdvGuiManager.h"
#include "game/story/stage/EndValues.h"

namespace game {

void AdvGuiObject::Wake() { _manager->Add(*this); }

void AdvGuiObject::Write(BinaryWriter& writer) const {
    const EndValues end(GetObject());
    writer.WriteBool(GetObject().IsActiveSelf());
    writer.WriteRectTransform(GetObject().transform);
}

void AdvGuiObject::Restore(BinaryReader& reader) {
    GetObject().SetActive(reader.ReadBool());
    reader.ReadRectTransform(GetObject().transform);
}

void AdvGuiObject::Read(BinaryReader& reader) {
    NoteChange();
    Restore(reader);
}

void AdvGuiObject::NoteChange() {
    if (HasChanged()) return;
    BinaryWriter writer;
    Write(writer);
    _before = writer.Take();
}

void AdvGuiObject::Reset() {
    if (!HasChanged()) return;
    BinaryReader reader(_before);
    Restore(reader);
    _before.clear();
}

void AdvGuiObject::SetActive(bool isActive) {
    NoteChange();
    GetObject().SetActive(isActive);
}

void AdvGuiObject::SetPosition(std::optional<float> x, std::optional<float> y) {
    NoteChange();
    const Vec3 now = GetObject().transform.LocalPosition();
    GetObject().transform.SetLocalPosition({x.value_or(now.x), y.value_or(now.y), now.z});
}

void AdvGuiObject::SetSize(std::optional<float> width, std::optional<float> height) {
    NoteChange();
    if (width) GetObject().transform.SetSize(0, *width);
    if (height) GetObject().transform.SetSize(1, *height);
}

}  // namespace game
