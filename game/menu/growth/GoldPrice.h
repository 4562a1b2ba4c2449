// What something costs in gold, in red when the player has less than that.
#pragma once

#include "engine/ui/Text.h"
#include "game/master/MasterUtility.h"

namespace game {

class GoldPrice : public Component {
  public:
    void Show(int64_t price, uint32_t owned);

  private:
    Ref<Text> _price, _owned;
    Ref<Object> _short;
    FIELDS(GoldPrice, (), _price, _owned, _short)

    Inject<MasterUtility> _texts;
};

}  // namespace game
