#include "game/story/stage/AdvGraphicObjectParticle.h"

namespace game {

void AdvGraphicObjectParticle::ChangeResourceOnDrawSub(const AdvGraphicInfo&) {
    for (Particles* system : Instance()->GetInChildren<Particles>(true)) ParticleSystems.push_back(system);
}

const AdvGraphicObjectParticleController* AdvGraphicObjectParticle::Controller() const {
    const auto controllers = GetObject().GetInChildren<AdvGraphicObjectParticleController>(true);
    return controllers.empty() ? nullptr : controllers.front();
}

bool AdvGraphicObjectParticle::EnableSave() const { return !Controller() || Controller()->enableSave; }

void AdvGraphicObjectParticle::StopParticle(ParticleStopMode mode) {
    const AdvGraphicObjectParticleController* controller = Controller();
    if (!controller && mode != ParticleStopMode::StopEmitting) return ParentObject().Clear();
    const bool clears =
        mode == ParticleStopMode::Clear || (mode == ParticleStopMode::Default && controller->clearsOnStop);
    const size_t count = !controller || controller->stopWithChildren ? ParticleSystems.size() : 1;
    for (size_t i = 0; i < std::min(count, ParticleSystems.size()); ++i) {
        if (clears) ParticleSystems[i]->Clear();
        else ParticleSystems[i]->Stop();
    }
}

void AdvGraphicObjectParticle::Update() {
    const auto isPlaying = [](const Ref<Particles>& system) { return system && !system->HasStopped(); };
    if (std::ranges::any_of(ParticleSystems, isPlaying)) wasPlaying = true;
    else if (wasPlaying) ParentObject().Clear();
}

}  // namespace game
