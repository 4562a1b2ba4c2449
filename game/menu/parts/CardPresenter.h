// Base of the models whose screens show cards, which can be opened.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

class CardPresenter : public ScreenPresenter {
  public:
    // An empty place has nothing to open.
    void OpenCard(const std::string& cardId, SceneId screen = SceneId::M08_08,
                  CardDetailOrigin origin = CardDetailOrigin::Obtain);
};

}  // namespace game
