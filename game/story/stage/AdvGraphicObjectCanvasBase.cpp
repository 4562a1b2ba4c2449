#include "game/story/stage/AdvGraphicObjectCanvasBase.h"

#include "game/story/stage/AdvGraphicObject.h"

namespace game {

void AdvGraphicObjectCanvasBase::ApplyScale(const AdvGraphicInfo& info) {
    GetObject().transform.SetLocalScale(info.Scale * ParentObject().SheetUnit());
}

void AdvGraphicObjectCanvasBase::ApplyAlignment(LayoutAlignment alignment, const AdvGraphicInfo& info) {
    Transform& place = GetObject().transform;
    place.SetPivot(info.Pivot);
    if (!_anchors) _anchors = {place.AnchorMin(), place.AnchorMax()};
    place.SetAnchors(_anchors->min, _anchors->max);  // another layer may have moved them
    Vec2 position = info.Position * ParentObject().SheetUnit();
    const bool fillsLayer = _anchors->min != _anchors->max;
    if (alignment != LayoutAlignment::None && !fillsLayer) {
        const Vec2 anchor = LayoutAlignmentUtil::GetAnchorPoint(alignment);
        const Vec2 size = place.Size() * Vec2(place.LocalScale());  // negative: mirrored
        place.SetAnchors(anchor, anchor);
        position += size * (info.Pivot - 0.5f) + glm::abs(size) * (0.5f - anchor);
    }
    place.SetAnchoredPosition(position);
    place.SetLocalPosition(Vec3(Vec2(place.LocalPosition()), info.Position.z));
}

}  // namespace game
