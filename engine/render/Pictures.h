// Pictures by address ("pictures/logo"), decoded on workers and shared by everyone who shows them.
#pragma once

#include "engine/render/Texture.h"

namespace engine {

// A picture, or a part of one: small pictures share a texture so that a menu is drawn at once.
class Sprite {
  public:
    explicit Sprite(TexturePtr texture, Box uv = {{0, 0}, {1, 1}}, Vec2 size = {0, 0});
    ~Sprite();

    TexturePtr texture;  // none while it is loading; a plain grey tile if the picture is missing
    Box uv;              // 0..1 from the lower left
    Vec2 size;           // pixels; 0 while loading

    bool IsLoading() const { return !texture; }

  private:
    friend class Pictures;
    Sprite() = default;
    int page = -1, slot = -1;
};
using SpritePtr = std::shared_ptr<Sprite>;

class Pictures {
  public:
    // At once; its texture arrives in a later Update. An address that fails is logged once.
    static SpritePtr Load(std::string_view address);

    // Every frame: takes decoded pictures to the graphics card, at most `budget` pixels of them (at
    // least one). Returns how many arrived; graphics that show loading sprites rebuild then.
    static int Update(int budget = 2'000'000);
    // Waits until everything asked for has arrived.
    static void Finish();
    static bool IsLoading();
};

}  // namespace engine
