// On a canvas: gives all shaders the picture that lies behind it, for blurred or distorted grounds. It is
// taken anew whenever the canvas is drawn, so disable it while nothing looks at it.
#pragma once

#include "engine/render/Draw.h"
#include "engine/ui/CanvasItem.h"

namespace engine {

class GrabScreenTextureCameraController : public CanvasItem {
  private:
    void Wake() override;
    void OnDisable() override;
    void Take(const View& view) const;

    std::string _screenTextureName = "_ScreenTex";
    int _downsampling = 0;  // halves width and height so many times
    FIELDS(GrabScreenTextureCameraController, (), _screenTextureName, _downsampling)
};

}  // namespace engine
