#include "game/menu/cards/GrowthListView.h"

namespace game {

std::vector<CardIconCellData> GrowthListView::BuildCells(const CardSortState& state) {
    std::vector<CardIconCellData> cells = CardListView::BuildCells(state);
    _marks->Mark(_growth, state.sortKey, cells);
    return cells;
}

void GrowthListView::OnClickCard(const CardIconCellData& card) {
    const SceneId screens[] = {"M07_03", "M07_05", "M07_04"};
    if (!card.isDisabled) _model->OpenCard(card.cardId, screens[size_t(_growth)]);
}

}  // namespace game
