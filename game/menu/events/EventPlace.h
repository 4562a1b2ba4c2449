// A place in a ranking: a medal for the first ones, then a number.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class EventPlace : public Component {
  public:
    void Show(int place);  // 0: none

  private:
    Ref<Picture> _medal;
    Ref<Text> _number;
    FIELDS(EventPlace, (), _medal, _number)
};

}  // namespace game
