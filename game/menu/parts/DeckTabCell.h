// One of a row of tabs, a deck each.
//
//   <List field="_tabs" cell="DeckTab" horizontal="true"/>
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct DeckTabData {
    int deckNo = 1;
    bool isSelected = false;
    float cellSize = 0;
};

class DeckTabCell : public EnhCellView<DeckTabData> {
    std::vector<Ref<Text>> _numbers;
    Ref<Object> _on, _off;
    FIELDS(DeckTabCell, (ListCell), _numbers, _on, _off)

    void UpdateCellView() override;
};

}  // namespace game
