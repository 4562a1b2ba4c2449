// Whatever a player can receive, as a small picture: a card in its frame, anything else as its item.
//
//   <EveryIcon field="_icon"/>     with details="true" a long press opens the screen that tells more about it
#pragma once

#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/ItemIcon.h"
#include "game/menu/parts/RewardDetails.h"

namespace game {

class EveryIconS : public Component {
  public:
    // The kind is a reward's, as with ItemIcon.
    void Show(const std::string& kind, const std::string& id);

  private:
    Ref<CardIcon> _cardIcon;
    Ref<ItemIcon> _itemIcon;
    SoundName _cardSound;  // when its screen opens
    FIELDS(EveryIconS, (), _cardIcon, _itemIcon, _cardSound)
    METHODS(EveryIconS, Component, OpenDetails)

    void OpenDetails();

    Inject<RewardDetails> _more;
};

}  // namespace game
