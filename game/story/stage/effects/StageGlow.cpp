#include "game/story/stage/effects/StageGlow.h"

#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/story/stage/AdvGraphicLayer.h"

namespace game {

void StageGlow::Wake() {
    GetObject().GetOrAdd<Camera>().Drawn.Subscribe(this, [this](const View& view) {
        const Screen* screen = Screen::Current();
        if (IsActiveAndEnabled() && screen && screen->DrawsFine()) Show(view);
    });
}

void StageGlow::Show(const View& view) const {
    constexpr float scale = 0.25f;                 // nothing in a glow is sharp
    constexpr float around = 0.4f, reach = 0.05f;  // shares of the picture's longer side
    const Vec2 size = glm::max(view.PixelArea().Size() * scale, Vec2(1));
    const float length = std::max(size.x, size.y);
    const auto place = RenderTexture::Temporary(int(size.x), int(size.y));
    const auto lamps = RenderTexture::Temporary(int(size.x), int(size.y));
    const View small{.matrix = view.matrix, .target = place, .area = {}};
    constexpr Color black{0, 0, 0, 1};
    Clear(small, black);
    Get<Camera>()->DrawCanvases(small, [&](const Canvas& canvas) {
        const auto* layer = canvas.GetInParent<AdvGraphicLayer>();
        return layer && layer->LayerType() == AdvLayerType::Bg ? Color() : black;
    });
    Material findLamps("StageLamps", Blend::Replace);
    findLamps.Set("_Around", Blurred(place, length * around));
    Blit(place, {.target = lamps}, findLamps);
    Blit(Blurred(lamps, length * reach), view, Material("Copy", Blend::Screen));
}

}  // namespace game
