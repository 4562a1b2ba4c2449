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

void Transform::SetWorldMatrix(const Mat4& matrix) {
    const Transform* parent = Parent();
    const Mat4 local = parent ? glm::inverse(parent->WorldMatrix()) * matrix : matrix;
    const Vec3 scale(glm::length(Vec3(local[0])), glm::length(Vec3(local[1])), glm::length(Vec3(local[2])));
    const glm::mat3 turn(Vec3(local[0]) / scale.x, Vec3(local[1]) / scale.y, Vec3(local[2]) / scale.z);
    _scale = scale;
    _rotation = glm::quat_cast(turn);
    Changed();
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
