#include "engine/ui/AlignGroup.h"

#include <numbers>

namespace engine {

void AlignGroup::Arrange(const std::vector<Child>& children) {
    LineGroup::Arrange(children);  // how large they are, and their places across the line
    _arrangedFor = Condition();
    const float length = GetObject().transform.Size()[_axis];
    float distance = StartPadding();
    for (const Child& child : children) {
        Transform& transform = child.object->transform;
        const float extent = transform.Size()[_axis], scale = ScaleOf(child, distance, extent);
        if (_scales != Vec2(1)) transform.SetLocalScale(scale);
        Vec2 place = transform.AnchoredPosition();
        const float corner = IsFromRightOrTop() ? length - distance - extent * scale : distance;
        place[_axis] = corner + extent * scale * transform.Pivot()[_axis];
        transform.SetAnchoredPosition(place);
        distance += extent * scale + _spacing;
    }
}

void AlignGroup::LateUpdate() {
    if (Condition() != _arrangedFor) MarkDirty();
}

// Another one: it was scrolled through its focus, or a child has grown.
float AlignGroup::Condition() const { return _scales == Vec2(1) ? ShrunkBy() : StartEdge(); }

float AlignGroup::StartPadding() const {
    if (_axis == 0) return _reversed ? _padding.right : _padding.left;
    return _reversed ? _padding.bottom : _padding.top;
}

float AlignGroup::StartEdge() const {
    const Transform& transform = GetObject().transform;
    const Box box = transform.Rect();
    const float pivot = _ownFocus ? 0 : transform.LocalPosition()[_axis];
    return pivot + (IsFromRightOrTop() ? box.max : box.min)[_axis];
}

float AlignGroup::ScaleOf(const Child& child, float distance, float extent) const {
    if (_scales == Vec2(1)) return std::abs(child.object->transform.LocalScale()[_axis]);  // its own
    const float smallest = extent * _scales.x;
    const float low = StartEdge() + (IsFromRightOrTop() ? -distance - smallest : distance);
    const float way = (low + smallest - _focus.x) / (_focus.y + smallest - _focus.x);  // through the focus
    const float share = way > 0 && way < 1 ? std::sin(way * std::numbers::pi_v<float>) : 0;
    return glm::mix(_scales.x, _scales.y, share);
}

float AlignGroup::ShrunkBy() const {
    float distance = StartPadding(), shrunk = 0;
    for (const Child& child : TakeChildren()) {
        const float extent = _axis == 0 ? WidthOf(child) : HeightOf(child, WidthOf(child));
        const float scale = ScaleOf(child, distance, extent);
        shrunk += extent * (1 - scale);
        distance += extent * scale + _spacing;
    }
    return shrunk;
}

float AlignGroup::PreferredWidth() const { return LineGroup::PreferredWidth() - (_axis == 0 ? ShrunkBy() : 0); }

float AlignGroup::PreferredHeight(float width) const {
    return LineGroup::PreferredHeight(width) - (_axis == 1 ? ShrunkBy() : 0);
}

}  // namespace engine
