// Rain, snow, petals: a template with Particles in it. Once all of them have stopped, it goes.
#pragma once

#include "engine/ui/Particles.h"
#include "game/story/stage/AdvGraphicLayer.h"
#include "game/story/stage/AdvGraphicObjectPrefabBase.h"

namespace game {

// In a template: how it stops, and whether saves keep it.
class AdvGraphicObjectParticleController : public Component {
  public:
    bool enableSave = true;
    bool stopWithChildren = true;
    bool clearsOnStop = false;  // also those that still fly
    FIELDS(AdvGraphicObjectParticleController, (), enableSave, stopWithChildren, clearsOnStop)
};

class AdvGraphicObjectParticle : public AdvGraphicObjectPrefabBase {
  public:
    // It is already on its way out of its layer.
    void StopParticle(ParticleStopMode mode);
    bool EnableSave() const;
    void OnEffectColorsChange(const AdvEffectColor&) override {}  // what flies isn't faded
    // From now on it moves with an object of its layer; false when there is none of that name.
    bool FlyBelow(std::string_view name);

    void Write(BinaryWriter& writer) override;
    void Read(BinaryReader& reader) override;

  private:
    void ChangeResourceOnDrawSub(const AdvGraphicInfo& info) override;
    void Update() override;
    const AdvGraphicObjectParticleController* Controller() const;
    FIELDS(AdvGraphicObjectParticle, ())

    std::vector<Ref<Particles>> _particleSystems;
    bool _wasPlaying = false;
};

}  // namespace game
