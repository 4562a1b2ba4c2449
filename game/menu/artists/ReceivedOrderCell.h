// A wish that has just been paid.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/artists/ArtistOrdersModel.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

class ReceivedOrderCell : public EnhCellView<ReceivedOrder> {
    Ref<Text> _summary, _exp;
    FIELDS(ReceivedOrderCell, (ListCell), _summary, _exp)

    void UpdateCellView() override;
};

}  // namespace game
