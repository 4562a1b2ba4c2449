// Who trembles does so in the picture alone: whatever else moves, places or saves him finds him where he rests.
//
//   _trembling->Show(GetObject(), track.value, way);      // in every Update anew
#pragma once

#include "game/story/stage/effects/MovedValue.h"

namespace game {

class Trembling : public Tracked {
  public:
    Trembling();
    void Show(Object& object, const MovedValue& value, float way) { _swings.push_back({&object, value, way}); }

  private:
    struct Swing {
        Ref<Object> object;
        MovedValue value;
        float way, rest = 0, shown = 0;
    };
    std::vector<Swing> _swings;  // of this frame
};

}  // namespace game
