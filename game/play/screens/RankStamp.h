// The letter of a rank in its colours, as it is stamped onto a result.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/GameUtility.h"

namespace game {

class RankStamp : public Component {
  public:
    void Show(GameRank rank);

  private:
    Ref<Text> _letter;
    std::vector<Ref<Picture>> _glows;
    FIELDS(RankStamp, (), _letter, _glows)
};

}  // namespace game
