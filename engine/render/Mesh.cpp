#include "engine/render/Mesh.h"

#include "engine/render/Pictures.h"

namespace engine {

namespace {

// Edges are smoothed by the shader over one pixel: boxes reach that much further.
constexpr float edge = 2;

Color Mix(const Color& from, const Color& to, float part) {
    return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
            from.a + (to.a - from.a) * part};
}

}  // namespace

std::span<Vertex, 4> Mesh::AddQuad(Box area, Box uv, const Vertex& like) {
    auto first = uint32_t(vertices.size());
    vertices.resize(first + 4, like);
    std::span<Vertex, 4> corners(&vertices[first], 4);
    corners[0].position = {area.min, 0}, corners[0].uv = uv.min;
    corners[1].position = {area.max.x, area.min.y, 0}, corners[1].uv = {uv.max.x, uv.min.y};
    corners[2].position = {area.max, 0}, corners[2].uv = uv.max;
    corners[3].position = {area.min.x, area.max.y, 0}, corners[3].uv = {uv.min.x, uv.max.y};
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    return corners;
}

void Mesh::AddRounded(Box area, Box uv, const Corners& radius, const Vertex& like) {
    Vec2 center = area.Center(), half = area.Size() * 0.5f;
    if (half.x <= 0 || half.y <= 0) return;
    float reach = like.softness + edge;
    Box outer{area.min - reach, area.max + reach};
    auto add = [&](Box part, float corner) {
        Vec2 scale = uv.Size() / area.Size();
        Vertex vertex = like;
        vertex.halfSize = half;
        vertex.radius = std::min({corner, half.x, half.y});
        Box partUv{uv.min + (part.min - area.min) * scale, uv.min + (part.max - area.min) * scale};
        for (auto& at : AddQuad(part, partUv, vertex)) at.uv2 = Vec2(at.position) - center;
    };
    if (radius == Corners(radius.lowerLeft)) return add(outer, radius.lowerLeft);
    add({outer.min, center}, radius.lowerLeft);
    add({{center.x, outer.min.y}, {outer.max.x, center.y}}, radius.lowerRight);
    add({center, outer.max}, radius.upperRight);
    add({{outer.min.x, center.y}, {center.x, outer.max.y}}, radius.upperLeft);
}

void Mesh::AddBox(Box area, const BoxStyle& style) {
    Vertex like{.color = style.color, .border = style.border, .softness = style.softness};
    like.glow = uint8_t(std::clamp(style.glow, 0.0f, 1.0f) * 255);
    size_t first = vertices.size();
    AddRounded(area, {}, style.radius, like);
    if (!style.lower) return;
    for (size_t i = first; i < vertices.size(); ++i) {
        float height = (vertices[i].position.y - area.min.y) / area.Size().y;
        vertices[i].color = Mix(*style.lower, style.color, height);
    }
}

void Mesh::AddSprite(Box area, const Sprite& sprite, const Color& color, const Corners& radius) {
    Vertex like{.color = color, .fill = Fill::Picture};
    if (radius == Corners()) AddQuad(area, sprite.uv, like);
    else AddRounded(area, sprite.uv, radius, like);
}

void Mesh::AddSpriteCut(Box area, const Sprite& sprite, const Color& color, const Corners& radius, Vec2 keep) {
    Vec2 scale = area.Size() / glm::max(sprite.size, Vec2(1));
    Vec2 shown = scale / std::max({scale.x, scale.y, 1e-6f});  // the part of the picture that fits
    Vec2 cut = sprite.uv.Size() * (Vec2(1) - shown);
    Sprite part(sprite.texture, {sprite.uv.min + cut * keep, sprite.uv.max - cut * (Vec2(1) - keep)}, sprite.size);
    AddSprite(area, part, color, radius);
}

void Mesh::AddSliced(Box area, const Sprite& sprite, const Vec4& borders, const Color& color) {
    Vec2 pixel = sprite.uv.Size() / glm::max(sprite.size, Vec2(1));
    // A box that is smaller than its borders shrinks them.
    Vec2 room = area.Size() / glm::max(Vec2(borders.x + borders.z, borders.y + borders.w), Vec2(1e-6f));
    float shrink = std::min({1.0f, room.x, room.y});
    Vec2 low{borders.x, borders.y}, high{borders.z, borders.w};
    std::array<Vec2, 4> at{area.min, area.min + low * shrink, area.max - high * shrink, area.max};
    std::array<Vec2, 4> uv{sprite.uv.min, sprite.uv.min + low * pixel, sprite.uv.max - high * pixel, sprite.uv.max};
    Vertex like{.color = color, .fill = Fill::Picture};
    for (size_t y = 0; y < 3; ++y)
        for (size_t x = 0; x < 3; ++x)
            AddQuad({{at[x].x, at[y].y}, {at[x + 1].x, at[y + 1].y}}, {{uv[x].x, uv[y].y}, {uv[x + 1].x, uv[y + 1].y}},
                    like);
}

void Mesh::AddTurned(Vec3 center, Vec2 size, float angle, const Sprite& sprite, const Color& color, float glow) {
    Vertex like{.color = color, .fill = Fill::Picture, .glow = uint8_t(std::clamp(glow, 0.0f, 1.0f) * 255)};
    Vec2 along = Vec2(std::cos(angle), std::sin(angle)) * 0.5f, across{-along.y, along.x};
    along *= size.x, across *= size.y;
    auto corners = AddQuad({}, sprite.uv, like);
    corners[0].position = center + Vec3(-along - across, 0);
    corners[1].position = center + Vec3(along - across, 0);
    corners[2].position = center + Vec3(along + across, 0);
    corners[3].position = center + Vec3(-along + across, 0);
}

void Mesh::AddBand(std::span<const BandPoint> points, float softness, float glow) {
    // Measured across in half widths: the edges are at -1 and 1, the triangles reach a little further.
    constexpr float outside = 0.15f, endless = 1e6f;
    float reach = 1 + outside + softness;
    float along = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        const BandPoint& point = points[i];
        Vec3 center = (point.left + point.right) * 0.5f, half = (point.right - point.left) * 0.5f;
        if (i)
            along += glm::distance(center, (points[i - 1].left + points[i - 1].right) * 0.5f) /
                     std::max(glm::length(half), 1e-6f);
        Vertex vertex{.color = point.color,
                      .halfSize = {1, endless},
                      .softness = softness,
                      .glow = uint8_t(std::clamp(glow, 0.0f, 1.0f) * 255)};
        vertex.position = center - half * reach, vertex.uv = {0, along}, vertex.uv2 = {-reach, along};
        vertices.push_back(vertex);
        vertex.position = center + half * reach, vertex.uv = {1, along}, vertex.uv2 = {reach, along};
        vertices.push_back(vertex);
        if (!i) continue;
        auto last = uint32_t(vertices.size());
        for (uint32_t back : {4, 3, 1, 4, 1, 2}) triangles.push_back(last - back);
    }
}

}  // namespace engine
