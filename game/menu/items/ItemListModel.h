// The player's items: what runs out soon comes first.
#pragma once

#include "game/menu/items/ItemCell.h"
#include "game/menu/parts/RewardDetails.h"
#include "game/rules/ExchangeMenuService.h"

namespace game {

class ItemListModel : public ScreenPresenter {
  public:
    // Only what can be used now. What all menus show at the top isn't among them.
    std::vector<OwnedItem> BuildItems() const;
    void OpenDetail(const OwnedItem& item) { _details->Open("item", item.id); }
    // Opens the screen that takes it. False when its time has run out meanwhile; the player has been told.
    Task<bool> UseAsync(OwnedItem item);

  private:
    Inject<PlayerDataService> _player;
    Inject<ExchangeMenuService> _exchange;
    Inject<RewardDetails> _details;
};

}  // namespace game
