// A number as it is and as it will be, highlighted when that is better.
//
//   <ChangeRow field="_level" text="LEVEL"/>            _level->Show(plan.level, plan.LevelAfter(), plan.MaxLevel());
#pragma once

#include "engine/ui/Text.h"
#include "game/master/MasterUtility.h"

namespace game {

class ChangeRow : public Component {
  public:
    // most: how far it can go; 0 says nothing about that.
    void Show(int before, int after, int most = 0);

  private:
    Ref<Text> _before, _after, _most;
    FIELDS(ChangeRow, (), _before, _after, _most)

    Inject<MasterUtility> _texts;
};

}  // namespace game
