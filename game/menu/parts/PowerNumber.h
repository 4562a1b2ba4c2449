// The power of a deck, or points. It counts to its new value before the player's eyes.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class PowerNumber : public Component {
  public:
    void Show(int64_t power);

  private:
    void Author() override { _text = Get<Text>(); }
    void OnDisable() override { _count.Complete(); }

    Ref<Text> _text;
    FIELDS(PowerNumber, (), _text)
    Tween _count;
    int64_t _shown = 0;
};

}  // namespace game
