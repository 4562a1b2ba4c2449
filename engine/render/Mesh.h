// Triangles on the processor's side. Clear() keeps the memory, so a mesh can be rebuilt every frame.
#pragma once

#include "engine/core/Math.h"

namespace engine {

class Sprite;

struct Color8 {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr Color8() = default;
    constexpr Color8(const Color& color) : r(Part(color.r)), g(Part(color.g)), b(Part(color.b)), a(Part(color.a)) {}

  private:
    static constexpr uint8_t Part(float value) {
        return value <= 0 ? 0 : value >= 1 ? 255 : uint8_t(value * 255 + 0.5f);
    }
};

// What fills a triangle. One shader knows them all, so a page of boxes, text and pictures is one draw.
enum class Fill : uint8_t {
    Color,    // the vertex colour
    Picture,  // times the texture
    Glyph,    // within a letter's outline; see engine/text
};

struct Vertex {
    Vec3 position{0};
    Color8 color{};
    Vec2 uv{0};          // place in the texture, 0..1 from the lower left
    Vec2 uv2{0};         // free for effects; in a rounded box: the place seen from its centre
    Vec2 halfSize{0};    // of the rounded box that cuts this triangle; 0: not cut
    float radius = 0;    // of its corners
    float border = 0;    // only a ring of this width inside its edge; 0: filled
    float softness = 0;  // half the width over which its edge fades out, for shadows and light
    Fill fill = Fill::Color;
    uint8_t glow = 0;  // 255: adds its light to what lies behind; 0: covers it
    uint16_t unused = 0;
};

// The corners of a box, each its own radius.
struct Corners {
    float lowerLeft = 0, lowerRight = 0, upperRight = 0, upperLeft = 0;

    constexpr Corners() = default;
    constexpr Corners(float all) : Corners(all, all, all, all) {}
    constexpr Corners(float lowerLeft, float lowerRight, float upperRight, float upperLeft)
        : lowerLeft(lowerLeft), lowerRight(lowerRight), upperRight(upperRight), upperLeft(upperLeft) {}
    bool operator==(const Corners&) const = default;
};

struct BoxStyle {
    Color color{};
    std::optional<Color> lower{};  // a gradient from `color` down to this
    Corners radius{};
    float border = 0;    // draws only a ring of this width
    float softness = 0;  // blurs the edge by so much to either side: a shadow
    float glow = 0;      // 0..1: adds its light
};

class Mesh {
  public:
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;  // three vertices each

    void Clear() { vertices.clear(), triangles.clear(); }
    bool IsEmpty() const { return triangles.empty(); }

    // Four equal vertices but for their places: lower left, lower right, upper right, upper left.
    std::span<Vertex, 4> AddQuad(Box area, Box uv, const Vertex& like);

    // A rounded box, crisp at any size; also border, gradient, shadow (a soft box) and light.
    void AddBox(Box area, const BoxStyle& style);
    // The whole sprite over the area, or cut to fill it without stretching; rounded corners if wanted.
    void AddSprite(Box area, const Sprite& sprite, const Color& color = {}, const Corners& radius = 0);
    // `keep` is the point of the sprite that stays in view, 0 0 its lower left corner.
    void AddSpriteCut(Box area, const Sprite& sprite, const Color& color = {}, const Corners& radius = 0,
                      Vec2 keep = Vec2(0.5f));
    // Keeps the sprite's borders (left, bottom, right, top in its pixels) at their size and stretches the
    // rest.
    void AddSliced(Box area, const Sprite& sprite, const Vec4& borders, const Color& color = {});
    // Around `center`, turned by an angle in radians: particles and spinning things. `glow` adds its light.
    void AddTurned(Vec3 center, Vec2 size, float angle, const Sprite& sprite, const Color& color, float glow = 0);

    // A ribbon through space with smooth edges, such as a held note on its lane. Two points or more.
    struct BandPoint {
        Vec3 left, right;
        Color color;
    };
    void AddBand(std::span<const BandPoint> points, float softness = 0, float glow = 0);

  private:
    void AddRounded(Box area, Box uv, const Corners& radius, const Vertex& like);
};

}  // namespace engine
