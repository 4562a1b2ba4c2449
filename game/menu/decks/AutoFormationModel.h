// A deck that the server puts together by what the player wishes.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/player/DeckApiService.h"
#include "game/rules/EventBonusService.h"

namespace game {

class AutoFormationModel : public ScreenPresenter {
  public:
    bool HasLeader() const { return !_deck->GetCards().front().cardId.empty(); }
    bool IsRankingEventRunning() const { return _bonuses->IsTotalScoreRankingRunning(); }
    std::vector<std::string> GetTypes() const;  // one for each picture
    std::vector<std::string> GetUnits() const;  // that have artists

    // Any unit or type when it is empty. Where it fails the deck stays, and the player has been told why.
    Task<> FormAsync(bool keepsLeader, bool prefersEventBonus, std::string unitId, std::string type) {
        co_await _decks->AutoFormDeckAsync(_deck->GetNo(), keepsLeader, prefersEventBonus, std::move(unitId),
                                           std::move(type));
    }

  private:
    Inject<SelectedDeck> _deck;
    Inject<DeckApiService> _decks;
    Inject<EventBonusService> _bonuses;
};

}  // namespace game
