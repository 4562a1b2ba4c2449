// Base of the models whose screens show cards: a long press on one opens its detail.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class CardPresenter : public ScreenPresenter {
  public:
    // An empty place has nothing to show.
    void OpenCardDetail(const std::string& cardId, CardDetailOrigin origin = CardDetailOrigin::Obtain);
};

}  // namespace game
