#include "game/menu/parts/CardListModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardListModel>(); });

std::vector<CardIconCellData> CardListModel::BuildCells(const CardSortState& state,
                                                        const std::vector<DeckCardStatus>& deck) const {
    Records<Card> cards = OwnedCards();
    _lists->ApplyFilter(state, cards);
    const std::vector<std::string> labels = _sorter->SortCards(state.sortKey, cards, !state.isAscending, deck);
    std::vector<CardIconCellData> cells = CardIconCellData::Build(cards, labels);
    for (CardIconCellData& cell : cells)
        cell.isInDeck = std::ranges::find(deck, cell.cardId, &DeckCardStatus::cardId) != deck.end();
    return cells;
}

}  // namespace game
