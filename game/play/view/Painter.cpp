#include "game/play/view/Painter.h"

#include <glm/gtc/matrix_transform.hpp>

namespace game {

Color Blend(const Color& from, const Color& to, float share) {
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share, 1};
}

Mesh* Painter::With(const SpritePtr& sprite) {
    if (sprite->IsLoading()) return nullptr;
    if (_texture && _texture != sprite->texture) Flush();
    _texture = sprite->texture;
    return &_mesh;
}

void Painter::Sprite(const SpritePtr& sprite, Box area, const Color& color, float glow) {
    if (Mesh* quads = With(sprite))
        quads->AddQuad(area, sprite->uv, {.color = color, .fill = Fill::Picture, .glow = uint8_t(glow * 255)});
}

void Painter::Upright(const SpritePtr& sprite, Vec3 foot, Vec2 size, const Color& color, float glow) {
    Mesh* quads = With(sprite);
    if (!quads) return;
    const Box area{{foot.x - size.x / 2, foot.z}, {foot.x + size.x / 2, foot.z + size.y}};
    const auto corners =
        quads->AddQuad(area, sprite->uv, {.color = color, .fill = Fill::Picture, .glow = uint8_t(glow * 255)});
    for (Vertex& corner : corners) corner.position = {corner.position.x, foot.y, corner.position.y};
}

void Painter::Held(const SpritePtr& sprite, Vec3 foot, Vec2 size, float angle, const Color& color, float glow) {
    Mesh* quads = With(sprite);
    if (!quads) return;
    const Vec2 middle = Vec2(foot.x, foot.z) + Vec2(-std::sin(angle), std::cos(angle)) * size.y * 0.5f;
    quads->AddTurned({middle, 0}, size, angle, *sprite, color, glow);
    for (Vertex& corner : std::span(quads->vertices).last(4))
        corner.position = {corner.position.x, foot.y, corner.position.y};
}

void Painter::Add(const Mesh& ready, Vec2 place, float scale, const Color& tint) {
    Flush();
    const Mat4 moved = glm::scale(glm::translate(Mat4(1), Vec3(place, 0)), Vec3(scale, scale, 1));
    _batch.Add(ready, nullptr, nullptr, moved, tint);
}

void Painter::Flush() {
    _batch.Add(_mesh, _texture);
    _mesh.Clear();
    _texture = nullptr;
}

// The last frame's content may wait in the window's queue until it is shown, so it goes only now.
void Painter::Begin(const std::optional<Clip>& clip) {
    _batch.Clear();
    _batch.SetClip(clip);
}

void Painter::Draw(const View& view) {
    Flush();
    if (!_batch.IsEmpty()) engine::Draw(_batch, view);
}

}  // namespace game
