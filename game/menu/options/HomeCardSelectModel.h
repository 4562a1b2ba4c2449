// Which of the player's cards takes a place on the home screen. A choice is saved at once.
#pragma once

#include "game/menu/options/HomeCardCell.h"
#include "game/menu/options/HomeCards.h"
#include "game/menu/parts/CardPresenter.h"
#include "game/rules/DeckCardStatus.h"

namespace game {

// The place on the home screen that takes the card.
struct HomeCardSlot {
    int index = 0;
};

class HomeCardSelectModel : public CardPresenter {
  public:
    // As they stand, for pictures of them.
    std::vector<DeckCardStatus> GetHomeCards() const;

    // Those of the home screen first, then the rarest.
    std::vector<HomeCardData> BuildCells() const;
    // Back to the options, unless the server hasn't taken it.
    Task<> PutAsync(std::string cardId);
    Task<> ClearAsync();  // the last card stays

  private:
    HomeCards GetCards() const { return HomeCards(_player->BuildProfileParam()); }
    size_t GetPlace() const { return size_t(_shared->Of<HomeCardSlot>().index); }
    Task<> SaveAsync(HomeCards cards);

    Inject<PlayerDataService> _player;
};

}  // namespace game
