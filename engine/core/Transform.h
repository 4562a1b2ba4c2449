// Where an object is: a place in space or a rectangle held by anchors in its parent.
#pragma once

#include "engine/core/Math.h"

namespace engine {

class Object;

// Worked out from the parents when asked, so the answers are right on inactive objects and before the
// first frame. Overlay canvases use window pixels from the bottom left as world units.
class Transform {
  public:
    explicit Transform(Object& object) : _object(object) {}
    Transform(const Transform&) = delete;

    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    Quat LocalRotation() const { return _rotation; }
    void SetLocalRotation(Quat rotation);
    // Degrees about the axis that points at the player, counter-clockwise.
    void SetAngle(float degrees);
    float Angle() const { return glm::degrees(glm::eulerAngles(_rotation).z); }
    // Degrees about each axis, 0 up to 360; it turns about z first, then x, then y. What was set is read again, so one
    // axis can be turned on its own.
    Vec3 LocalAngles() const;
    void SetLocalAngles(Vec3 degrees);
    Vec3 LocalScale() const { return _scale; }
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vec3(scale)); }

    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    const Mat4& WorldMatrix() const;
    // Where the object would be if it had no scale of its own.
    Mat4 WorldFrame() const;
    // Takes this place and keeps its own scale within it; stays where it is in a parent without size.
    void SetWorldFrame(const Mat4& frame);
    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;

    // ---- Rectangles. Anchors are shares of the parent's rectangle, 0 0 its lower left corner.
    bool IsRect() const { return _isRect; }
    void MakeRect();
    Vec2 AnchorMin() const { return _anchorMin; }
    Vec2 AnchorMax() const { return _anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    // The point of the rectangle that its position names and that it turns about.
    Vec2 Pivot() const { return _pivot; }
    void SetPivot(Vec2 pivot);
    // The same, and the rectangle stays where it is.
    void MovePivot(Vec2 pivot);
    // From the anchors' own pivot point to this pivot.
    Vec2 AnchoredPosition() const { return _anchoredPosition; }
    void SetAnchoredPosition(Vec2 position);
    // How much larger the rectangle is than the box between its anchors.
    Vec2 SizeDelta() const { return _sizeDelta; }
    void SetSizeDelta(Vec2 delta);
    // From the anchors to the rectangle's own corners.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);
    // Fills the parent but for these margins.
    void Fill(float top = 0, float right = 0, float bottom = 0, float left = 0);

    Vec2 Size() const;
    // Keeps the anchors.
    void SetSize(Vec2 size);
    void SetSize(int axis, float size);
    // In its own coordinates, the pivot at 0 0.
    Box Rect() const;

    // Grows with every change of place or size here or above; graphics compare it.
    unsigned Version() const { return _version; }

    void CopyFrom(const Transform& other);

  private:
    friend class Object;
    void Changed();
    void Refresh() const;
    const Transform* Parent() const;

    Object& _object;
    Vec3 _position{0};  // for rectangles only its depth counts
    Quat _rotation{1, 0, 0, 0};
    mutable Vec3 _angles{0};  // one way to write the rotation
    Vec3 _scale{1};
    bool _isRect = false;
    Vec2 _anchorMin{0.5f}, _anchorMax{0.5f}, _pivot{0.5f}, _anchoredPosition{0}, _sizeDelta{100};

    mutable bool _stale = true;
    mutable Vec2 _size{0};
    mutable Vec3 _place{0};
    mutable Mat4 _world{1};
    unsigned _version = 1;
};

}  // namespace engine
