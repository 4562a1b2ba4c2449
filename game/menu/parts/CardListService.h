// Remembers for each screen with a list of cards how the player wants it, and leaves out what is switched off:
//
//   CardSortState& GetStateBelow() { return _lists->GetSortState(GetSceneBelow(), CardSortKey::ObtainOrder); }
//   Records<Card> cards = OwnedCards();
//   _lists->ApplyFilter(state, cards);
//   ... labels = _sorter->SortCards(state.sortKey, cards, !state.isAscending, deck);
//
// The dialogs above a list change the state of the screen below them.
#pragma once

#include "game/app/SharedValues.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/PlayerRecords.h"
#include "game/rules/CardSortState.h"
#include "game/rules/EventBonusService.h"
#include "game/rules/SupporterCellData.h"

namespace game {

// As the player has left them, by screen.
struct ArrangedCardLists {
    std::map<SceneId, CardSortState> states;
};

class CardListService {
  public:
    // The defaults count at the first call for a screen. An order by a bonus goes back to the default one when the
    // event is over.
    CardSortState& GetSortState(const SceneId& scene, CardSortKey defaultKey,
                                CardSortKeySecondary defaultSecondaryKey = CardSortKeySecondary::EntryOrder);

    // Cards that the tables don't know stay.
    void ApplyFilter(const CardSortState& state, Records<Card>& cards) const;
    void ApplyFilterToSupporters(const CardSortState& state, std::vector<SupporterCellData>& supporters) const;

    // By a bonus there is an order only while its event is on.
    bool IsOffered(CardSortKey key, const SceneId& scene) const;
    // What is switched off, as the player reads it; empty when nothing is.
    std::string DescribeFilter(const CardSortState& state) const;

  private:
    std::string_view GetLiveEventType() const;
    bool IsOff(const CardSortState& state, std::string_view type, int rarity, const std::string& unitId) const;

    Inject<SharedValues> _shared;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<EventBonusService> _bonuses;
    Inject<LiveSessionRecord> _live;
};

}  // namespace game
