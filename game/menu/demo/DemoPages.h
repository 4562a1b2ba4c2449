// Pages to swipe through, for the gallery.
#pragma once

#include "game/menu/demo/DemoPageCell.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

class DemoPages : public Component {
    SwipeScrollerController<DemoPageCell> _pages;
    FIELDS(DemoPages, (), _pages)
    METHODS(DemoPages, Component, OnClickNext, OnClickPrevious)
    void Wake() override;
    void OnClickNext() { _pages.Turn(1); }
    void OnClickPrevious() { _pages.Turn(-1); }
};

}  // namespace game
