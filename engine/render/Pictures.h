// Pictures by address ("pictures/logo"), decoded on workers and shared by everyone who shows them.
#pragma once

#include "engine/render/Texture.h"

namespace engine {

// A picture, or a part of one: small pictures share a texture so that a menu is drawn at once.
class Sprite {
  public:
    Sprite() = default;
    // The whole texture, or the part at `uv`; `size` in pixels.
    explicit Sprite(TexturePtr texture);
    Sprite(TexturePtr texture, Box uv, Vec2 size) : texture(std::move(texture)), uv(uv), size(size) {}
    ~Sprite();
    Sprite(const Sprite&) = delete;

    TexturePtr texture;      // none while it is loading; a plain one if the picture is missing
    Box uv{{0, 0}, {1, 1}};  // from the lower left
    Vec2 size{0};            // pixels; 0 while loading

    bool IsLoading() const { return !texture; }
    // This is the picture that stands in for one that can't be had.
    bool IsMissing() const { return _isMissing; }

  private:
    friend class Pictures;
    bool _isMissing = false;
    Box _shelf;  // its place in a shared texture, given back at the end
};
using SpritePtr = std::shared_ptr<const Sprite>;

class Pictures {
  public:
    // Returns at once; the texture arrives in a later Update. An address that fails is logged once.
    // "a + b" is a single picture: b lies over a, which is solid and as large. Cheaper than to draw both each frame.
    static SpritePtr Load(std::string_view address);
    // After an update an address may mean another picture. Whoever shows the old one keeps it.
    static void Forget();

    // Every frame: takes at most `budget` pixels of decoded pictures to the graphics card; a large one takes several
    // frames. Returns how many arrived: graphics that show loading sprites rebuild then.
    static int Update(int budget = 500'000);
    // Waits until everything asked for has arrived.
    static void Finish();
    static bool IsLoading();

  private:
    static SpritePtr Keep(std::shared_ptr<Sprite> sprite);
    static bool Deliver(Sprite& sprite, int& budget);
};

}  // namespace engine
