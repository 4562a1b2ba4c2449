// A card that a draw is about, as strong as it can become.
#pragma once

#include "game/menu/parts/CardTitle.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct LineupRow {
    std::string cardId;
    int rank = 0;
};

class LineupCell : public EnhCellView<LineupRow> {
    Ref<Picture> _picture;
    Ref<CardTitle> _title;
    FIELDS(LineupCell, (ListCell), _picture, _title)

    void UpdateCellView() override;
};

}  // namespace game
