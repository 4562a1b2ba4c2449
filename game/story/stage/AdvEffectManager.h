// Finds what the effects of a story work on. Without a scene it finds nothing, and effects end at once.
#pragma once

#include <string_view>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class AdvScreenEffects;

enum class AdvEffectTargetType {
    Default,  // a picture, a layer or a message window by its name
    Camera,
    Graphics,
    MessageWindow
};
ENUM_NAMES(AdvEffectTargetType, Default, Camera, Graphics, MessageWindow)

class AdvEffectManager {
  public:
    virtual ~AdvEffectManager() = default;

    virtual Object* FindTarget(AdvEffectTargetType, std::string_view /*name*/) { return nullptr; }
    virtual bool IsSilent() const { return !_screen; }

    // What covers the whole screen; none in a silent story.
    AdvScreenEffects* Screen() const { return _screen.Get(); }
    void SetScreen(AdvScreenEffects& screen);

  private:
    Ref<AdvScreenEffects> _screen;
};

}  // namespace game
