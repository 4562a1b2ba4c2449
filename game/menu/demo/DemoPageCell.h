// A page of the gallery's pager.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct DemoPage {
    std::string picture, text;
};

class DemoPageCell : public EnhCellView<DemoPage> {
    Ref<Picture> _picture;
    Ref<Text> _text;
    FIELDS(DemoPageCell, (ListCell), _picture, _text)
    void UpdateCellView() override;
};

}  // namespace game
