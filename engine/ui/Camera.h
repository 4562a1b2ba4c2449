// Looks into space from where its object stands, along the object's z axis: at canvases that stand in the world, and
// at whatever draws itself in the camera's turn.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/render/Draw.h"

namespace engine {

class Canvas;
class CanvasItem;

// Components beside a camera that change its finished picture, in the order of the components.
class CameraEffect {
  public:
    virtual ~CameraEffect() = default;
    // Draws the picture anew over the view's area: Blit(picture, view, material).
    virtual void Render(const TexturePtr& picture, const View& view) = 0;
    // Covers are drawn last, so that no effect changes them, and are given no picture.
    virtual bool IsCover() const { return false; }
};

class Camera : public Component {
  public:
    // What it sees just now.
    View GetView() const;
    // Where a point of the world shows, in pixels of the window or its target.
    Vec2 ToPixels(Vec3 place) const { return GetView().ToPixels(place); }

    // Shows its picture there instead of in the window.
    void SetTarget(RenderTexturePtr target) { _target = std::move(target); }
    // Shows it only in this part of the window or target: shares of their size, 0 0 the lower left corner.
    void SetPart(Box part) { _part = Vec4(part.min, part.max); }
    // Higher ones draw over lower ones, as with canvases.
    void SetOrder(int order);
    // Sees only objects on these layers; none: on all.
    void SetLayers(std::vector<int> layers) { _layers = std::move(layers); }
    bool Sees(int layer) const { return _layers.empty() || std::ranges::find(_layers, layer) != _layers.end(); }

    // Behind all that it sees; none: what is there already.
    void SetBackground(std::optional<Color> color) { _clear = color; }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }
    // Of what it shows without perspective.
    void SetHeight(float height) { _height = height; }
    // Moves the picture by so many halves of its size, without turning the eye: what is upright stays so.
    void SetShift(Vec2 shift) { _shift = shift; }

    // Raised before the canvases of its picture: stages and models draw themselves.
    Event<const View&> Drawing;
    // Raised behind them, before its effects.
    Event<const View&> Drawn;
    // What it sees once more, each canvas in a colour of its own: a black one only hides what lies behind.
    void DrawCanvases(const View& view, const std::function<Color(const Canvas&)>& tintOf) const;

    // Behind everything that lies over the window.
    static void DrawAll();
    // Adds what a finger at this point of the window meets in the world, the front-most first.
    static void FindHits(Vec2 windowPoint, std::vector<CanvasItem*>& hits);

  private:
    void OnEnable() override;
    void OnDisable() override;
    void Draw();
    bool IsSeen(const Canvas& canvas) const;

    bool _perspective = true;
    float _fieldOfView = 60;  // degrees between its lower and its upper edge
    float _height = 10;
    int _order = 0;
    std::vector<int> _layers;
    Vec4 _part{0, 0, 1, 1};  // left, bottom, right, top
    Vec2 _shift{0};
    std::optional<Color> _clear;
    FIELDS(Camera, (), _perspective, _fieldOfView, _height, _order, _layers, _part, _shift, _clear)

    RenderTexturePtr _target;
};

}  // namespace engine
