// The player's decks. The leader of deck 1 is also the card that is lent to others.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class DeckApiService : public FeatureService {
  public:
    bool IsValidDeckNo(int deckNo) const;

    // These give false without a request for a deck that can't be, or with fewer than four cards.
    // Without a name the deck gets one by its number.
    Task<bool> SaveDeckAsync(int deckNo, std::optional<std::string> name, std::vector<std::string> cardIds);
    // The server chooses: with the present leader, by event bonus, from one unit or card type (empty: any).
    Task<bool> AutoFormDeckAsync(int deckNo, bool fixedLeader, bool eventBonus, std::string unitId,
                                 std::string cardTypeId);
    Task<bool> DeleteDeckAsync(int deckNo);

  private:
    template <class Request>
    Task<bool> SendDeck(std::shared_ptr<Request> request);

    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _utility;
};

}  // namespace game
