// The story's voices, music and noises. This one is silent.
#pragma once

#include "game/Game.h"

namespace game {

class SoundManager {
  public:
    virtual ~SoundManager() = default;

    virtual bool IsLoading() const { return false; }
    virtual void StopBgm() {}
    virtual void StopAmbience() {}
    virtual void StopVoice() {}
    virtual void StopVoiceIgnoreLoop() {}  // loops go on
    virtual void StopAllLoop() {}
};

}  // namespace game
