#include "game/story/stage/effects/DirectionalLightManager.h"

#include "engine/render/Material.h"

namespace game {

void DirectionalLightManager::Set(Color color, float intensity) {
    _color = color;
    _intensity = std::max(intensity, 0.0f);
    // How much it adds or takes away, so that nothing means no change.
    Material::SetGlobal("_StageLight", Vec4(Vec3(color.r, color.g, color.b) * _intensity - 1.0f, 0));
}

}  // namespace game
