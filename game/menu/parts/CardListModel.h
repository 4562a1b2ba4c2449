// The player's cards as the screens list them, and the ways on from there.
#pragma once

#include "game/menu/parts/CardCellView.h"
#include "game/menu/parts/CardListService.h"
#include "game/menu/parts/CardPresenter.h"
#include "game/rules/CardSorter.h"

namespace game {

class CardListModel : public CardPresenter {
  public:
    const Records<Card>& OwnedCards() const { return _player->PlayerState.Get()->cards; }
    // What the state leaves of them, in its order. Those of the deck come first and are marked.
    std::vector<CardIconCellData> BuildCells(const CardSortState& state,
                                             const std::vector<DeckCardStatus>& deck = {}) const;
    std::string GetSortKeyLabel(const CardSortState& state) const { return _sorter->GetSortKeyLabel(state.sortKey); }

    // For a dialog above a list: which one, and how it stands.
    SceneId GetSceneBelow() const { return GetLayerSceneId(GetLayerBelowTop()); }
    CardSortState& GetStateBelow() { return _lists->GetSortState(GetSceneBelow(), CardSortKey::ObtainOrder); }

  private:
    Inject<PlayerDataService> _player;
    Inject<CardListService> _lists;
    Inject<CardSorter> _sorter;
};

}  // namespace game
