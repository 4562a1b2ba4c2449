#include "game/story/stage/AdvGraphicObjectParticle.h"

namespace game {

void AdvGraphicObjectParticle::ChangeResourceOnDrawSub(const AdvGraphicInfo&) {
    for (Particles* system : Instance()->GetInChildren<Particles>(true)) _particleSystems.push_back(system);
}

const AdvGraphicObjectParticleController* AdvGraphicObjectParticle::Controller() const {
    const auto controllers = GetObject().GetInChildren<AdvGraphicObjectParticleController>(true);
    return controllers.empty() ? nullptr : controllers.front();
}

// What ends by itself would begin once more after a load.
bool AdvGraphicObjectParticle::EnableSave() const {
    const bool isEndless =
        std::ranges::any_of(_particleSystems, [](const auto& one) { return one && one->IsEndless(); });
    return isEndless && (!Controller() || Controller()->enableSave);
}

void AdvGraphicObjectParticle::StopParticle(ParticleStopMode mode) {
    _wasPlaying = true;  // it goes, also when nothing has begun to fly yet
    const AdvGraphicObjectParticleController* controller = Controller();
    if (!controller && mode != ParticleStopMode::StopEmitting) return ParentObject().Clear();
    const bool clears =
        mode == ParticleStopMode::Clear || (mode == ParticleStopMode::Default && controller->clearsOnStop);
    const size_t count = !controller || controller->stopWithChildren ? _particleSystems.size() : 1;
    for (size_t i = 0; i < std::min(count, _particleSystems.size()); ++i) {
        if (clears) _particleSystems[i]->Clear();
        else _particleSystems[i]->Stop();
    }
}

bool AdvGraphicObjectParticle::FlyBelow(std::string_view name) {
    Object& object = ParentObject().GetObject();
    const AdvGraphicLayer& layer = *ParentObject().Layer();
    const AdvGraphicObject* picture = layer.FindObject(name);
    Object* found = picture ? &picture->GetObject() : layer.Root().Find(name);
    picture = found ? found->GetInParent<AdvGraphicObject>() : nullptr;
    if (picture && picture->IsLeaving()) return false;  // it would take this one along
    for (const Object* above = found; above; above = above->Parent())
        if (above == &object) return false;  // a part of itself
    if (found && found != object.Parent()) object.SetParent(found, false);
    return found;
}

void AdvGraphicObjectParticle::Write(BinaryWriter& writer) {
    AdvGraphicObjectPrefabBase::Write(writer);
    const Object *above = ParentObject().GetObject().Parent(), *layer = &ParentObject().Layer()->Root();
    writer.WriteText(above == layer ? "" : above->name);
}

void AdvGraphicObjectParticle::Read(BinaryReader& reader) {
    AdvGraphicObjectPrefabBase::Read(reader);
    if (const std::string above = reader.Left() > 0 ? reader.ReadText() : ""; !above.empty()) FlyBelow(above);
}

void AdvGraphicObjectParticle::Update() {
    const auto isPlaying = [](const Ref<Particles>& system) { return system && !system->HasStopped(); };
    if (std::ranges::any_of(_particleSystems, isPlaying)) _wasPlaying = true;
    else if (_wasPlaying) ParentObject().Clear();
}

}  // namespace game
