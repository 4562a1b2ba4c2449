// How many things wait behind a button. It is there while there are any.
//
//   <AreaButton text="Presents"><CountBadge field="_badge"/></AreaButton>
//   _badge->Show(count);
#pragma once

#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class CountBadge : public Component {
  public:
    void Show(int count);

  private:
    Ref<Text> _count;
    FIELDS(CountBadge, (), _count)
};

}  // namespace game
