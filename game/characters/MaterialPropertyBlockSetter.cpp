#include "game/characters/MaterialPropertyBlockSetter.h"

#include "game/ShaderPropertyIds.h"

namespace game {

void MaterialPropertyBlockSetter::Reset() {
    _modelRenderers.clear();
    if (const Object* model = GetObject().Find("Model"))
        for (ModelView* view : model->GetInChildren<ModelView>()) _modelRenderers.push_back(view);
}

void MaterialPropertyBlockSetter::SetSilhouetteEnable(bool enable) {
    for (const auto& view : _materials) {
        if (!view) continue;
        view->finish.Enable("_ENABLE_SILHOUETTE", enable);
        view->finish.Set(ShaderPropertyIds::EnableSilhouette, enable ? 1.f : 0.f);
    }
}

void MaterialPropertyBlockSetter::Update() {
    const float y = GetObject().transform.Position().y;
    for (const auto& view : _materials)
        if (view) view->finish.Set(ShaderPropertyIds::SilhouetteWorldBaseY, y);
}

}  // namespace game
