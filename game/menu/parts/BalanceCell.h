// Something that the player pays with or receives: how much there is of it now, and then.
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

struct Balance {
    std::string kind, id, name;
    uint32_t before = 0, after = 0;
    bool isShort = false;  // the player has too little of it
};

class BalanceCell : public EnhCellView<Balance, MasterUtility> {
    Ref<ItemIcon> _icon;
    Ref<Text> _name, _before, _after;
    Ref<Object> _change;
    FIELDS(BalanceCell, (ListCell), _icon, _name, _before, _after, _change)

    void UpdateCellView() override;
};

}  // namespace game
