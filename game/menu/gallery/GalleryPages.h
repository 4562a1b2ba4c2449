// Pages to swipe through, for the gallery.
#pragma once

#include "game/menu/gallery/GalleryPageCell.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

class GalleryPages : public Component {
    SwipeScrollerController<GalleryPageCell> _pages;
    FIELDS(GalleryPages, (), _pages)
    METHODS(GalleryPages, Component, OnClickNext, OnClickPrevious)
    void Wake() override;
    void OnClickNext() { _pages.Turn(1); }
    void OnClickPrevious() { _pages.Turn(-1); }
};

}  // namespace game
