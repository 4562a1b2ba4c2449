// The large picture of a card, without its frame:
//
//   <Picture field="_leader" fit="Cover" add="CardArt"/>      _leader->Show(cards.front().cardId);
//   <ScreenPicture slot="ground" picture="_leader" component="CardArt"/>
#pragma once

#include "engine/ui/Picture.h"
#include "game/master/ClientMaster.h"

namespace game {

class CardArt : public Component {
  public:
    void Show(std::string_view cardId);  // an unknown one leaves the place empty

  private:
    FIELDS(CardArt, ())
    Inject<ClientMaster> _tables;
};

}  // namespace game
