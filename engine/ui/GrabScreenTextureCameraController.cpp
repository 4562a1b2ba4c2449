#include "engine/ui/GrabScreenTextureCameraController.h"

#include "engine/ui/Canvas.h"

namespace engine {

void GrabScreenTextureCameraController::Wake() {
    if (Canvas* canvas = FindCanvas()) canvas->Drawing.Subscribe(this, [this](const View& view) { Take(view); });
}

void GrabScreenTextureCameraController::OnDisable() { Material::SetGlobal(_screenTextureName, TexturePtr()); }

void GrabScreenTextureCameraController::Take(const View& view) const {
    if (IsActiveAndEnabled()) Material::SetGlobal(_screenTextureName, Grab(view, 1 / float(1 << _downsampling)));
}

}  // namespace engine
