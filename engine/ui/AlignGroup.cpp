#include "engine/ui/AlignGroup.h"

#include <numbers>

namespace engine {

void AlignGroup::Arrange(const std::vector<Child>& children) {
    LineGroup::Arrange(children);  // how large they are, and their places across the line
    _arrangedEdge = StartEdge();
    const float length = GetObject().transform.Size()[_axis];
    float distance = StartPadding();
    for (const Child& child : children) {
        Transform& transform = child.object->transform;
        const float extent = transform.Size()[_axis], scale = ScaleAt(distance, extent);
        transform.SetLocalScale(scale);
        Vec2 place = transform.AnchoredPosition();
        const float corner = IsFromRightOrTop() ? length - distance - extent * scale : distance;
        place[_axis] = corner + extent * scale * transform.Pivot()[_axis];
        transform.SetAnchoredPosition(place);
        distance += extent * scale + _spacing;
    }
}

// Scrolled through its focus.
void AlignGroup::LateUpdate() {
    if (_scales != Vec2(1) && StartEdge() != _arrangedEdge) MarkDirty();
}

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

float AlignGroup::ScaleAt(float distance, float extent) const {
    if (_scales == Vec2(1)) return 1;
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
        const float scale = ScaleAt(distance, extent);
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
