// What a draw is about, as a page beside those of the other draws.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/gacha/GachaTopModel.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

class DrawPageCell : public EnhCellView<DrawPage> {
    Ref<Text> _name, _introduction, _textEndAt;
    Ref<Object> _endAt;
    FIELDS(DrawPageCell, (ListCell), _name, _introduction, _textEndAt, _endAt)

    void UpdateCellView() override;
};

}  // namespace game
