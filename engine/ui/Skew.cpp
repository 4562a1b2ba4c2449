#include "engine/ui/Skew.h"

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Picture.h"

namespace engine {

namespace {
const bool hasShorthand = (AddShorthand("skew", "Skew.slope"), true);
}

float Skew::Shift(float height) const {
    const Box area = GetObject().transform.Rect();
    return (height - glm::mix(area.min.y, area.max.y, _from)) * _slope;
}

void Skew::ModifyMesh(Mesh& mesh, const Graphic& graphic) {
    Box shown{Vec2(1e9f), Vec2(-1e9f)}, uv = shown;
    for (Vertex& vertex : mesh.vertices) {
        if (vertex.fill == Fill::Picture) {
            shown = {glm::min(shown.min, Vec2(vertex.position)), glm::max(shown.max, Vec2(vertex.position))};
            uv = {glm::min(uv.min, vertex.uv), glm::max(uv.max, vertex.uv)};
        }
        vertex.position.x += Shift(vertex.position.y);
    }
    const auto* picture = dynamic_cast<const Picture*>(&graphic);
    if (!picture || shown.max.x <= shown.min.x || shown.max.y <= shown.min.y) return;
    // The corners reach further sideways. Where the picture ends before them, it is shown larger.
    const Vec2 center = uv.Center();
    const Box whole = picture->GetSprite()->uv;
    const float room = std::min(center.x - whole.min.x, whole.max.x - center.x);
    Vec2 scale = uv.Size() / shown.Size();
    const float needed = (shown.Size().x + std::abs(_slope) * shown.Size().y) / 2 * scale.x;
    scale *= std::min(1.f, room / needed);
    const Vec2 middle = shown.Center() + Vec2(Shift(GetObject().transform.Rect().Center().y), 0);
    for (Vertex& vertex : mesh.vertices)
        if (vertex.fill == Fill::Picture) vertex.uv = center + (Vec2(vertex.position) - middle) * scale;
}

}  // namespace engine
