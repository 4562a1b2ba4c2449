// Shows a model as a silhouette: somebody who isn't known yet, or stands against the light.
#pragma once

#include "engine/model/ModelView.h"
#include "game/Game.h"

namespace game {

class MaterialPropertyBlockSetter : public Component {
  public:
    void SetSilhouetteEnable(bool enable);
    // Finds what is shown at "Model" and below it.
    void Reset();

  private:
    void Author() override { Reset(); }
    void Wake() override { _materials = _modelRenderers; }
    void Update() override;

    std::vector<Ref<ModelView>> _modelRenderers;
    FIELDS(MaterialPropertyBlockSetter, (), _modelRenderers)

    std::vector<Ref<ModelView>> _materials;  // whose materials it sets: those that were there from the start
};

}  // namespace game
