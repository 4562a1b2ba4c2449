#include "engine/ui/Holes.h"

#include "engine/render/LargePicture.h"
#include "engine/ui/Picture.h"

namespace engine {

void Holes::ModifyMesh(Mesh& mesh, const Graphic& graphic) {
    const SpritePtr& sprite = dynamic_cast<const Picture&>(graphic).GetSprite();
    const auto* picture = sprite ? dynamic_cast<const LargePicture*>(sprite->texture.get()) : nullptr;
    if (!picture || mesh.vertices.size() != 4) return;
    const Vertex low = mesh.vertices[0], high = mesh.vertices[2];
    const Vec2 scale = (Vec2(high.position) - Vec2(low.position)) / (high.uv - low.uv);
    const auto place = [&](Vec2 uv) { return Vec2(low.position) + (uv - low.uv) * scale; };
    mesh.Clear();
    for (const Box& square : picture->Filled()) {
        const Box part{glm::max(square.min, low.uv), glm::min(square.max, high.uv)};
        if (part.min.x < part.max.x && part.min.y < part.max.y) mesh.AddQuad({place(part.min), place(part.max)}, part, low);
    }
}

}  // namespace engine
