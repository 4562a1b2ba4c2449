// A card's names on its large picture: its own, its artist's and that of their unit, with its type and rank.
//
//   <CardTitle field="_title"/>            _title->ShowNames(cardId, rank);
#pragma once

#include "game/master/MasterUtility.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class CardTitle : public CardIcon {
  public:
    void ShowNames(const std::string& cardId, int rank);

  private:
    Ref<Text> _artist;
    FIELDS(CardTitle, (CardIcon), _artist)

    Inject<MasterUtility> _texts;
};

}  // namespace game
