// Heard whenever the screen gets the player's attention. It stands on the screen's first object; <Popup> has it:
//
//   <Screen view="M16_01View" FocusSound.sound="open">
#pragma once

#include "engine/core/Object.h"
#include "engine/scene/Theme.h"
#include "game/Game.h"

namespace game {

class FocusSound : public Component {
  public:
    void Play() const;

  private:
    SoundName _sound;
    FIELDS(FocusSound, (), _sound)
};

}  // namespace game
