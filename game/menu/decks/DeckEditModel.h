// A deck as the player is changing it. Nothing counts before it is saved.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/DeckApiService.h"
#include "game/rules/DeckEvaluator.h"

namespace game {

class DeckEditModel : public ScreenPresenter {
  public:
    static constexpr int NoSlot = -1;

    void Load();     // the chosen deck as it is saved
    void Refresh();  // its cards may have grown meanwhile

    const std::vector<DeckCardStatus>& Cards() const { return _cards; }
    std::string GetDeckName() const { return _deck->GetName(); }
    int GetPower() const { return PowerOf(_cards); }
    bool IsEmpty() const;
    bool IsComplete() const { return FindEmptySlot(0) == NoSlot; }
    bool HasUnsavedChanges() const;

    // ---- The place that the next card comes to
    int GetSlot() const { return _shared->Of<ChosenDeck>().slot; }
    void SelectSlot(int slot) { _shared->Of<ChosenDeck>().slot = slot; }

    // ---- Changes
    // Into an empty place at once, and then the next empty one is selected. False: the place is taken, and the player is
    // to be asked about the offered card.
    bool Place(const std::string& cardId);
    DeckCardStatus GetOffered() const;
    int GetPowerWithOffered() const { return PowerOf(WithOffered()); }
    void TakeOffered();
    void Clear();
    // False: the player has been told why not.
    Task<bool> SaveAsync();
    // Asks first when something would be lost.
    Task<> LeaveAsync();

    void PrepareForPowerDetail();

  private:
    DeckCardStatus Status(const std::string& cardId) const { return {cardId, _player->FindCard(cardId)}; }
    std::vector<std::string> CardIds() const;
    // A card that stands in the deck already changes places with the one at the selected place.
    std::vector<DeckCardStatus> WithOffered() const;
    int PowerOf(const std::vector<DeckCardStatus>& cards) const;
    int FindEmptySlot(int from) const;  // round and round

    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<SelectedDeck> _deck;
    Inject<DeckEvaluator> _power;
    Inject<DeckApiService> _decks;
    std::vector<DeckCardStatus> _cards = std::vector<DeckCardStatus>(SelectedDeck::Places);
};

}  // namespace game
