#include "game/menu/demo/DemoRightView.h"

namespace game {

Task<> DemoRightView::PlatformOnFocus(bool isLoad) {
    if (isLoad)
        _news->SetText(
            "Tonight on the small stage: Prism Parade with an encore that nobody has heard yet. Doors open at seven.");
    return {};
}

void DemoRightView::PlatformOnAnimInCompleted() { _news->StartScroll(); }

}  // namespace game
