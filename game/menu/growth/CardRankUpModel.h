// Raises a card's rank, and with it the highest level that it can reach. That costs pieces of the same card and gold.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/player/CardGrowthApiService.h"

namespace game {

class CardRankUpModel : public ScreenPresenter {
  public:
    // The card that the context names, as the player has it now.
    void Load();
    const std::string& CardId() const { return _shared->Of<ChosenCard>().id; }

    int Rank() const { return _rank; }
    int TopRank() const { return _topRank; }
    bool IsAtTop() const { return _rank >= _topRank; }
    int MaxLevel() const { return _maxLevel; }
    // Still the same at the top, and as long as pieces are missing.
    int NextRank() const { return _rank + HasEarnedNext(); }
    int NextMaxLevel() const { return HasEarnedNext() ? _nextMaxLevel : _maxLevel; }

    // ---- What the next rank costs: nothing at the top
    int Pieces() const { return _pieces; }
    int NeededPieces() const { return _neededPieces; }
    bool HasPieces() const { return _pieces >= _neededPieces; }
    float ShareOfPieces() const { return HasPieces() ? 1 : float(_pieces) / float(_neededPieces); }
    int64_t Price() const { return _price; }
    uint32_t Gold() const { return _player->GetGoldCount(); }
    bool IsGoldShort() const { return _price > Gold(); }
    bool CanRankUp() const { return HasEarnedNext() && !IsGoldShort(); }

    std::vector<GainedObject> Costs() const;
    // Sends nothing that can't be paid. False: the card is as before.
    Task<bool> LimitBreakAsync();

  private:
    bool HasEarnedNext() const { return !IsAtTop() && HasPieces(); }

    Inject<PlayerDataService> _player;
    Inject<CardGrowthApiService> _growth;
    int _rank = 0, _topRank = 0, _maxLevel = 0, _nextMaxLevel = 0;
    int _pieces = 0, _neededPieces = 0;
    int64_t _price = 0;
};

}  // namespace game
