#include "game/menu/gallery/GalleryRightView.h"

namespace game {

Task<> GalleryRightView::PlatformOnFocus(bool isLoad) {
    if (isLoad)
        _news->SetText(
            "Tonight on the small stage: Prism Parade with an encore that nobody has heard yet. Doors open at seven.");
    return {};
}

void GalleryRightView::PlatformOnAnimInCompleted() { _news->StartScroll(); }

}  // namespace game
