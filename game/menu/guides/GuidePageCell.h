// A page of a guide: a picture of what it is about, and what there is to know.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct GuidePage {
    std::string id;
    std::string picture;  // of somebody who explains it
    std::string text;
};

class GuidePageCell : public EnhCellView<GuidePage> {
    Ref<Picture> _picture;
    Ref<Text> _text;
    Ref<Object> _shapes;  // around what assets/guides/ID.xml shows; none where the picture says it all
    FIELDS(GuidePageCell, (ListCell), _picture, _text, _shapes)

    void UpdateCellView() override;
};

}  // namespace game
