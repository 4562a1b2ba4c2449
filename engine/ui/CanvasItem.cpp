#include "engine/ui/CanvasItem.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Skew.h"

namespace engine {

Box CanvasItem::WindowArea() const {
    const Transform& transform = GetObject().transform;
    const Box rect = transform.Rect();
    const Mat4& world = transform.WorldMatrix();
    const auto* skew = Get<Skew>();
    const auto place = [&](float x, float y) { return Vec2(world * Vec4(x + (skew ? skew->Shift(y) : 0), y, 0, 1)); };
    const Vec2 corners[] = {place(rect.min.x, rect.min.y), place(rect.max.x, rect.min.y), place(rect.min.x, rect.max.y),
                            place(rect.max.x, rect.max.y)};
    Box area{corners[0], corners[0]};
    for (const Vec2 corner : corners) area = {glm::min(area.min, corner), glm::max(area.max, corner)};
    return area;
}

Vec2 CanvasItem::ToRect(Vec2 windowPoint) const {
    const Mat4& world = GetObject().transform.WorldMatrix();
    // also where it is turned out of the plane
    Vec2 point = glm::inverse(glm::mat2(world)) * (windowPoint - Vec2(world[3]));
    if (const auto* skew = Get<Skew>()) point.x -= skew->Shift(point.y);
    return point;
}

bool CanvasItem::Covers(Vec2 windowPoint) const { return GetObject().transform.Rect().Contains(ToRect(windowPoint)); }

Canvas* CanvasItem::FindCanvas() const { return GetInParent<Canvas>(); }

}  // namespace engine
