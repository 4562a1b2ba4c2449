// Collects what is drawn anew in every frame. Pictures that share a texture become one draw.
#pragma once

#include "engine/render/Draw.h"
#include "engine/render/Pictures.h"
#include "game/Game.h"

namespace game {

// Opaque, from one to the other.
Color Blend(const Color& from, const Color& to, float share);

class Painter {
  public:
    // For boxes, bands and lines.
    Mesh& Plain() { return _mesh; }
    // For quads of this sprite; none while it is loading.
    Mesh* With(const SpritePtr& sprite);
    // A picture on the ground of its view, or upright where the view has a height.
    void Sprite(const SpritePtr& sprite, Box area, const Color& color, float glow = 0);
    void Upright(const SpritePtr& sprite, Vec3 foot, Vec2 size, const Color& color, float glow = 0);
    // Upright too, and turned about its foot by an angle in radians.
    void Held(const SpritePtr& sprite, Vec3 foot, Vec2 size, float angle, const Color& color, float glow = 0);
    // A mesh made before, such as a word.
    void Add(const Mesh& ready, Vec2 place, float scale, const Color& tint);

    // Nothing shows outside of the clip.
    void Begin(const std::optional<Clip>& clip = {});
    void Draw(const View& view);

  private:
    void Flush();

    Mesh _mesh;
    TexturePtr _texture;
    Batch _batch;
};

}  // namespace game
