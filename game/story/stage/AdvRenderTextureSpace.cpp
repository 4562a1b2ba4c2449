#include "game/story/stage/AdvRenderTextureSpace.h"

#include "engine/scene/SceneBuilder.h"

namespace game {

void AdvRenderTextureSpace::Init(const AdvGraphicInfo& info, float pixelsToUnits) {
    _setting = info.RenderTextureSetting;
    const bool isOpaque = _setting.Mode == AdvRenderTextureMode::Image;
    auto& camera = BuildObject("<Camera perspective=\"false\" order=\"-100\"/>", GetObject());
    auto& lens = *camera.Get<Camera>();
    _texture = std::make_shared<RenderTexture>(int(_setting.Size.x), int(_setting.Size.y), true);
    lens.SetTarget(_texture);
    lens.SetLayers({GetObject().layer});
    lens.SetBackground(Color{0, 0, 0, isOpaque ? 1.f : 0.f});
    lens.SetHeight(_setting.Size.y / pixelsToUnits / _setting.Scale);
    lens.Drawing.Subscribe(this, [this](const View&) { _hasRendered = true; });

    Object& canvas = BuildObject("<Canvas space=\"World\"/>", GetObject());
    canvas.transform.SetSize(_setting.Size / _setting.Scale);
    canvas.transform.SetLocalScale(1 / pixelsToUnits);
    _root = canvas.AddChild("Root");
    _root->transform.MakeRect();
    _root->transform.Fill();
    if (info.IsCanvasComponentType()) return;
    _root->transform.SetLocalPosition(Vec3(Vec2(_setting.Offset), 0));
    // Artists count in units of the world.
    _root->transform.SetLocalScale(info.Scale * (info.DataType() == "Character" ? pixelsToUnits : 1));
}

}  // namespace game
