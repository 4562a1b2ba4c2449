// Looks into space from where its object stands, along the object's z axis: at canvases that stand in the world, and
// at whatever draws itself in the camera's turn.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/render/Draw.h"

namespace engine {

class Camera : public Component {
  public:
    // What it sees just now.
    View GetView() const;
    // Where a point of the world shows, in pixels of the window or its target.
    Vec2 ToPixels(Vec3 place) const { return GetView().ToPixels(place); }

    // Shows its picture there instead of in the window.
    void SetTarget(RenderTexturePtr target) { _target = std::move(target); }
    // Behind all that it sees; none: what is there already.
    void SetBackground(std::optional<Color> color) { _clear = color; }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }
    // Moves the picture by so many halves of its size, without turning the eye: what is upright stays so.
    void SetShift(Vec2 shift) { _shift = shift; }

    // Raised before the canvases of its picture: stages and models draw themselves.
    Event<const View&> Drawing;

    // Behind everything that lies over the window.
    static void DrawAll();

  private:
    void OnEnable() override;
    void OnDisable() override;
    void Draw();

    bool _perspective = true;
    float _fieldOfView = 60;  // degrees between its lower and its upper edge
    float _height = 10;       // of what it shows without perspective
    int _order = 0;           // higher ones draw over lower ones, as with canvases
    Vec2 _shift{0};
    std::optional<Color> _clear;  // none: it draws over what is there
    FIELDS(Camera, (), _perspective, _fieldOfView, _height, _order, _shift, _clear)

    RenderTexturePtr _target;
};

}  // namespace engine
