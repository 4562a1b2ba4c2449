// Where a message window stands, or all of them together. Effects may move it: saves keep that, and a clear ends it.
#pragma once

#include "engine/core/Object.h"
#include "engine/data/Binary.h"
#include "game/Game.h"

namespace game {

class WindowPlace {
  public:
    explicit WindowPlace(Object& window);

    const std::string& Name() const { return _window->name; }
    void GoHome();

    // Counted from home: a newer game may have another one.
    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    void Move(Vec2 way, Vec3 angles, Vec3 scale);

    Ref<Object> _window;
    Vec2 _home;
    Vec3 _homeAngles, _homeScale;
};

}  // namespace game
