// A page of a guide: somebody who tells what there is to know, beside what it is about.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct GuidePage {
    std::string id;
    std::string picture;
    std::string text;
};

class GuidePageCell : public EnhCellView<GuidePage> {
  protected:
    void UpdateCellView() override;

  private:
    Ref<Text> _text;
    Ref<CardPortrait> _artist;
    Ref<Object> _shapes;  // around what assets/guides/ID.xml shows
    FIELDS(GuidePageCell, (ListCell), _text, _artist, _shapes)
};

}  // namespace game
