#include "game/story/stage/effects/AdvScreenEffects.h"

#include "engine/data/Json.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/stage/AdvEffectManager.h"
#include "game/story/stage/EndValues.h"
#include "game/story/stage/SavedMovements.h"
#include "game/story/stage/effects/AdvMovement.h"

namespace game {

struct AdvScreenEffects::Record {
    std::optional<Color> cover;
    std::optional<WipeLook> wipe;
    OpaqueImage glass;
    Color light;
    float intensity = 1;
    Vec3 place{0}, angles{0}, scale{1};  // of all pictures together
    FIELDS(Record, (), cover, wipe, glass, light, intensity, place, angles, scale)
};

void AdvScreenEffects::Wake() {
    _effects->SetScreen(*this);
    _saves->AddParticipant(*this);
}

// What sways or is driven by a clip beside the pictures themselves.
std::vector<Object*> AdvScreenEffects::Moved() const {
    std::vector<Object*> moved;
    if (Object* pictures = _graphics->Root()) moved.push_back(pictures);
    for (const Ref<CameraRoot>& camera : _graphics->Cameras().CameraList()) {
        if (!camera) continue;
        moved.push_back(&camera->GetObject());
        moved.push_back(&camera->GetLetterBoxCamera().GetObject());
    }
    return moved;
}

void AdvScreenEffects::OnClear() {
    _placeName->SkipAnimation();
    _title->SkipAnimation();
    Object* pictures = _graphics->Root();
    if (!pictures) return;
    EndValues::Finish(*pictures);
    AdvMovement::Place(*pictures, Vec3(0), Vec3(0), Vec3(1));
}

void AdvScreenEffects::Reset() { Show({}); }

void AdvScreenEffects::Show(const Record& record) {
    if (record.cover) _fade->FadeOut(0, *record.cover);
    else _fade->FadeIn(0);
    _wipe->Finish();  // one that still comes would cover the page that is loaded
    if (record.wipe) _wipe->StartWipe(*record.wipe, 0);
    else _wipe->StopWipe(0, 0);
    if (record.glass.name.empty()) _glass->StopImageEffect(0);
    else _glass->StartImageEffect(record.glass, 0);
    _light->SetColor(record.light);
    _light->SetIntensity(record.intensity);
    if (Object* pictures = _graphics->Root()) AdvMovement::Place(*pictures, record.place, record.angles, record.scale);
}

void AdvScreenEffects::OnWrite(BinaryWriter& writer) {
    Record record{.glass = _glass->Shown(), .light = _light->GetColor(), .intensity = _light->Intensity()};
    if (Object* pictures = _graphics->Root()) {
        const EndValues end(*pictures);
        const Transform& place = pictures->transform;
        record.place = place.LocalPosition(), record.angles = place.LocalAngles(), record.scale = place.LocalScale();
    }
    if (_fade->IsCovering()) record.cover = _fade->CoverColor();
    if (_wipe->IsCovering()) record.wipe = _wipe->Look();
    writer.WriteInt(0);  // version
    writer.WriteText(WriteJson(record));
    for (Object* object : Moved()) SavedMovements::Write(*object, writer);
}

void AdvScreenEffects::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    Show(ReadJson<Record>(reader.ReadText()));
    for (Object* object : Moved())
        if (reader.Left() > 0) SavedMovements::Read(*object, reader, _graphics->Settings().Animation());
}

}  // namespace game
