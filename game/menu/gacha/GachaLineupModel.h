// The cards that a draw is about.
#pragma once

#include "game/menu/gacha/LineupCell.h"
#include "game/menu/parts/CardPresenter.h"

namespace game {

class GachaLineupModel : public CardPresenter {
  public:
    std::vector<LineupRow> BuildRows() const;
};

}  // namespace game
