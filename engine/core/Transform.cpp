#include "engine/core/Transform.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Object.h"

namespace engine {

const Transform* Transform::Parent() const {
    const Object* parent = _object.Parent();
    return parent ? &parent->transform : nullptr;
}

void Transform::Changed() {
    if (_stale) return;  // then everything below is stale as well
    _stale = true;
    ++_version;
    for (const auto& child : _object.Children()) child->transform.Changed();
}

void Transform::Refresh() const {
    if (!_stale) return;
    const Transform* parent = Parent();
    _place = _position;
    if (_isRect) {
        const Box outer = parent ? parent->Rect() : Box{};
        const Vec2 low = outer.min + _anchorMin * outer.Size();
        const Vec2 high = outer.min + _anchorMax * outer.Size();
        _size = high - low + _sizeDelta;
        _place = Vec3(low + (high - low) * _pivot + _anchoredPosition, _position.z);
    }
    const Mat4 local = glm::scale(glm::translate(Mat4(1), _place) * glm::mat4_cast(_rotation), _scale);
    _world = parent ? parent->WorldMatrix() * local : local;
    _stale = false;
}

Vec3 Transform::LocalPosition() const {
    Refresh();
    return _place;
}

void Transform::SetLocalPosition(Vec3 position) {
    if (_isRect) {
        _anchoredPosition += Vec2(position) - Vec2(LocalPosition());
        _position.z = position.z;
    } else {
        _position = position;
    }
    Changed();
}

void Transform::SetLocalRotation(Quat rotation) {
    _rotation = rotation;
    Changed();
}

void Transform::SetAngle(float degrees) { SetLocalRotation(glm::angleAxis(glm::radians(degrees), Vec3(0, 0, 1))); }

namespace {
Quat FromAngles(Vec3 degrees) {
    const Vec3 turn = glm::radians(degrees);
    return glm::angleAxis(turn.y, Vec3(0, 1, 0)) * glm::angleAxis(turn.x, Vec3(1, 0, 0)) *
           glm::angleAxis(turn.z, Vec3(0, 0, 1));
}

Vec3 ToAngles(Quat rotation) {
    const glm::mat3 turn = glm::mat3_cast(rotation);
    const float sine = std::clamp(-turn[2].y, -1.0f, 1.0f);
    // Looking straight up or down, y and z turn about the same axis.
    const bool isSteep = std::abs(sine) > 0.99999f;
    const float y = isSteep ? std::atan2(-turn[0].z, turn[0].x) : std::atan2(turn[2].x, turn[2].z);
    return glm::degrees(Vec3(std::asin(sine), y, isSteep ? 0 : std::atan2(turn[0].y, turn[1].y)));
}

Vec3 WithinCircle(Vec3 degrees) {
    const Vec3 within = degrees - 360.0f * glm::floor(degrees / 360.0f);
    return {within.x < 360 ? within.x : 0, within.y < 360 ? within.y : 0, within.z < 360 ? within.z : 0};
}
}  // namespace

Vec3 Transform::LocalAngles() const {
    if (_rotation != FromAngles(_angles)) _angles = WithinCircle(ToAngles(_rotation));
    return _angles;
}

void Transform::SetLocalAngles(Vec3 degrees) {
    _angles = WithinCircle(degrees);
    SetLocalRotation(FromAngles(_angles));
}

void Transform::SetLocalScale(Vec3 scale) {
    _scale = scale;
    Changed();
}

const Mat4& Transform::WorldMatrix() const {
    Refresh();
    return _world;
}

Vec3 Transform::Position() const { return Vec3(WorldMatrix()[3]); }

void Transform::SetPosition(Vec3 position) {
    const Transform* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

Quat Transform::Rotation() const {
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * _rotation : _rotation;
}

void Transform::SetRotation(Quat rotation) {
    const Transform* parent = Parent();
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

Mat4 Transform::WorldFrame() const {
    const Transform* parent = Parent();
    const Mat4 local = glm::translate(Mat4(1), LocalPosition()) * glm::mat4_cast(_rotation);
    return parent ? parent->WorldMatrix() * local : local;
}

void Transform::SetWorldFrame(const Mat4& frame) {
    const Transform* parent = Parent();
    const Mat4 local = parent ? glm::inverse(parent->WorldMatrix()) * frame : frame;
    Vec3 size(glm::length(Vec3(local[0])), glm::length(Vec3(local[1])), glm::length(Vec3(local[2])));
    if (const float volume = size.x * size.y * size.z; !(volume > 0 && std::isfinite(volume))) return;
    if (glm::determinant(glm::mat3(local)) < 0) size.x = -size.x;  // one of the parents is a mirror
    SetLocalRotation(
        glm::quat_cast(glm::mat3(Vec3(local[0]) / size.x, Vec3(local[1]) / size.y, Vec3(local[2]) / size.z)));
    SetLocalPosition(Vec3(local[3]));
}

Vec3 Transform::ToWorld(Vec3 local) const { return Vec3(WorldMatrix() * Vec4(local, 1)); }
Vec3 Transform::ToLocal(Vec3 world) const { return Vec3(glm::inverse(WorldMatrix()) * Vec4(world, 1)); }

void Transform::MakeRect() {
    _isRect = true;
    Changed();
}

void Transform::SetAnchors(Vec2 min, Vec2 max) {
    _isRect = true;
    _anchorMin = min;
    _anchorMax = max;
    Changed();
}

void Transform::SetPivot(Vec2 pivot) {
    _pivot = pivot;
    Changed();
}

void Transform::MovePivot(Vec2 pivot) {
    const Vec3 place = LocalPosition() + _rotation * (_scale * Vec3(Size() * (pivot - _pivot), 0));
    SetPivot(pivot);
    SetLocalPosition(place);
}

void Transform::SetAnchoredPosition(Vec2 position) {
    if (_anchoredPosition == position) return;
    _anchoredPosition = position;
    Changed();
}

void Transform::SetSizeDelta(Vec2 delta) {
    if (_sizeDelta == delta) return;
    _sizeDelta = delta;
    Changed();
}

Vec2 Transform::OffsetMin() const { return _anchoredPosition - _sizeDelta * _pivot; }
Vec2 Transform::OffsetMax() const { return _anchoredPosition + _sizeDelta * (Vec2(1) - _pivot); }

void Transform::SetOffsets(Vec2 min, Vec2 max) {
    _sizeDelta = max - min;
    _anchoredPosition = min + _sizeDelta * _pivot;
    Changed();
}

void Transform::Fill(float top, float right, float bottom, float left) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({left, bottom}, {-right, -top});
}

Vec2 Transform::Size() const {
    Refresh();
    return _size;
}

void Transform::SetSize(Vec2 size) { SetSizeDelta(_sizeDelta + size - Size()); }

void Transform::SetSize(int axis, float size) {
    Vec2 all = Size();
    all[axis] = size;
    SetSize(all);
}

Box Transform::Rect() const {
    const Vec2 size = Size();
    return {-_pivot * size, (Vec2(1) - _pivot) * size};
}

void Transform::CopyFrom(const Transform& other) {
    _position = other._position;
    _rotation = other._rotation;
    _scale = other._scale;
    _isRect = other._isRect;
    _anchorMin = other._anchorMin;
    _anchorMax = other._anchorMax;
    _pivot = other._pivot;
    _anchoredPosition = other._anchoredPosition;
    _sizeDelta = other._sizeDelta;
    Changed();
}

}  // namespace engine
