// A page of the gallery's pager.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct GalleryPage {
    std::string picture, text;
};

class GalleryPageCell : public EnhCellView<GalleryPage> {
    Ref<Picture> _picture;
    Ref<Text> _text;
    FIELDS(GalleryPageCell, (ListCell), _picture, _text)
    void UpdateCellView() override;
};

}  // namespace game
