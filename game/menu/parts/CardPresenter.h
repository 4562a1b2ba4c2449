// Base of the models whose screens show cards, which can be opened.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

enum class CardDetailOrigin;  // in ChosenCard.h

class CardPresenter : public ScreenPresenter {
  public:
    // An empty place has nothing to open, nor has a card that the tables lack.
    void OpenCard(const std::string& cardId, SceneId screen = "M08_08");
    void OpenCard(const std::string& cardId, SceneId screen, CardDetailOrigin origin);
};

}  // namespace game
