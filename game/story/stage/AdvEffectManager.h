// Finds what the effects of a story work on. Without a scene it finds nothing, and effects end at once.
#pragma once

#include "game/story/stage/AdvGraphicManager.h"

namespace game {

class AdvScreenEffects;

enum class AdvEffectTargetType {
    Default,  // a picture, a layer or a message window by its name
    Camera,   // by its name, or the first one
    Graphics,
    MessageWindow  // all of them
};
ENUM_NAMES(AdvEffectTargetType, Default, Camera, Graphics, MessageWindow)

class AdvEffectManager {
  public:
    // Message windows are no part of the stage: AdvCommandEffectBase finds them.
    Object* FindTarget(AdvEffectTargetType type, std::string_view name) const;
    bool IsSilent() const { return _graphics->IsSilent(); }

    // What covers the whole screen; none in a silent story.
    AdvScreenEffects* Screen() const { return _screen.Get(); }
    void SetScreen(AdvScreenEffects& screen);

  private:
    Inject<AdvGraphicManager> _graphics;
    Inject<CameraManager> _cameras;
    Ref<AdvScreenEffects> _screen;
};

}  // namespace game
