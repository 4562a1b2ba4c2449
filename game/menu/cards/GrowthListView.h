// The cards from which one is chosen to grow.
#pragma once

#include "game/menu/cards/CardGrowthMarks.h"
#include "game/menu/parts/CardListView.h"

namespace game {

class GrowthListView : public CardListView {
    CardGrowth _growth = CardGrowth::Level;
    FIELDS(GrowthListView, (CardListView), _growth)

    std::vector<CardIconCellData> BuildCells(const CardSortState& state) override;
    void OnClickCard(const CardIconCellData& card) override;

    Inject<CardGrowthMarks> _marks;
};

}  // namespace game
