// A title to choose, with the place that wears it now.
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/TitleIcon.h"
#include "game/menu/profile/TitleListModel.h"

namespace game {

class TitleCell : public EnhCellView<TitleCellData> {
    Ref<TitleIcon> _title;
    Ref<Text> _slot;
    Ref<Object> _none, _worn, _selected, _lock, _new;
    FIELDS(TitleCell, (ListCell), _title, _slot, _none, _worn, _selected, _lock, _new)

    void UpdateCellView() override;
};

}  // namespace game
