// Something that a draw takes: how much the player has of it, and what will be left.
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

struct DrawCost {
    std::string kind, id, name;
    uint32_t before = 0, after = 0;
    bool isShort = false;  // the player has too little of it
};

class DrawCostCell : public EnhCellView<DrawCost, MasterUtility> {
    Ref<ItemIcon> _icon;
    Ref<Text> _name, _before, _after;
    Ref<Object> _change;
    FIELDS(DrawCostCell, (ListCell), _icon, _name, _before, _after, _change)

    void UpdateCellView() override;
};

}  // namespace game
