// Triangles on the processor's side. Clear() keeps the memory, so a mesh can be rebuilt every frame.
#pragma once

#include "engine/core/Math.h"

namespace engine {

class Sprite;

struct Color8 {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr Color8() = default;
    constexpr Color8(const Color& color)
        : r(Part(color.r)), g(Part(color.g)), b(Part(color.b)), a(Part(color.a)) {}

  private:
    static constexpr uint8_t Part(float value) {
        return value <= 0 ? 0 : value >= 1 ? 255 : uint8_t(value * 255 + 0.5f);
    }
};

// What fills a triangle. One shader knows them all, so a page of boxes, text and pictures is one draw.
enum class Fill : uint8_t {
    Color,    // the vertex colour
    Picture,  // times the texture
    Glyph,    // within a glyph's outline
};

struct Vertex {
    Vec3 position{0};
    Color8 color;
    Vec2 uv{0};        // place in the texture, 0..1 from the lower left
    Vec2 uv2{0};       // free for effects; in a rounded box: the place seen from its centre
    Vec2 halfSize{0};  // of the rounded box around this triangle; 0: not cut
    float radius = 0;
    float border = 0;    // only a ring of this width inside the edge; 0: filled
    float softness = 0;  // width over which the edge fades out, for shadows and glows
    Fill fill = Fill::Color;
    uint8_t glow = 0;  // 255: its light is added to what lies behind, 0: it covers
    uint16_t unused = 0;
};

struct BoxStyle {
    Color color;                     // of the upper edge
    std::optional<Color> lower;      // a gradient down to the lower edge
    float radius = 0;
    std::optional<Vec4> radii;       // per corner: lower left, lower right, upper right, upper left
    float border = 0;                // draw only the ring
    float softness = 0;              // blurs the edge: a shadow
    float glow = 0;                  // 0..1: adds light
};

class Mesh {
  public:
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;  // three vertices each

    void Clear() { vertices.clear(), triangles.clear(); }
    bool IsEmpty() const { return triangles.empty(); }

    // Corners: lower left, lower right, upper right, upper left. Returns them to be refined.
    std::span<Vertex, 4> AddQuad(Box area, const Color& color, Box uv = {{0, 0}, {1, 1}}, Fill = Fill::Picture);

    // A rounded box with crisp edges at any size; also border, gradient, shadow (a soft box) and light.
    void AddBox(Box area, const BoxStyle& style);
    // The whole sprite, its corners rounded by `radius`.
    void AddSprite(Box area, const Sprite& sprite, const Color& color = {}, float radius = 0);
    // Keeps the sprite's borders (left, bottom, right, top in its pixels) at their size and stretches the rest.
    void AddSliced(Box area, const Sprite& sprite, Vec4 borders, const Color& color = {});
    // A line with round ends.
    void AddLine(Vec2 from, Vec2 to, float width, const Color& color);
};

}  // namespace engine
