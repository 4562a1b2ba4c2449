#include "engine/ui/GrabScreenTextureCameraController.h"

#include "engine/ui/Canvas.h"

namespace engine {

void GrabScreenTextureCameraController::Wake() {
    if (Canvas* canvas = FindCanvas()) canvas->Drawing.Subscribe(this, [this](const View& view) { Grab(view); });
}

void GrabScreenTextureCameraController::OnDisable() { Material::SetGlobal(_screenTextureName, TexturePtr()); }

void GrabScreenTextureCameraController::Grab(const View& view) const {
    if (!IsActiveAndEnabled()) return;
    RenderTexturePtr picture;
    if (view.target) {
        const glm::ivec2 size = glm::ivec2(view.target->Size()) >> _downsampling;
        picture = RenderTexture::Temporary(size.x, size.y);
        Blit(view.target, picture);
    } else {
        picture = GrabWindow(1 / float(1 << _downsampling));
    }
    Material::SetGlobal(_screenTextureName, picture);
}

}  // namespace engine
