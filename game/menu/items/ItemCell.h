// An item of the player's, and the way to where it is used.
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

struct OwnedItem {
    std::string id, name;
    uint32_t count = 0;
    std::optional<DateTime> closesAt;  // none: it stays
    int sort = 0;
    SceneId use;  // none: there is no screen for it
};

class ItemCell : public EnhCellView<OwnedItem> {
    Ref<ItemIcon> _icon;
    Ref<Text> _name, _count, _until;
    Ref<Object> _period, _use;
    FIELDS(ItemCell, (ListCell), _icon, _name, _count, _until, _period, _use)

    void UpdateCellView() override;
};

}  // namespace game
