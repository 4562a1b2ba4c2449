// The pages of a guide, to swipe or tap through. It closes on its last page.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/guides/TutorialPagesModel.h"
#include "game/menu/parts/PageDots.h"

namespace game {

class M60_05View : public ScreenView<TutorialPagesModel> {
    EnhScrollerController<GuidePageCell> _pages;
    Ref<PageDots> _dots;
    Ref<Button> _buttonPrevious, _buttonNext, _buttonOK;
    FIELDS(M60_05View, (SceneView), _pages, _dots, _buttonPrevious, _buttonNext, _buttonOK)
    METHODS(M60_05View, SceneView, OnClickPrevious, OnClickNext, OnClickOK)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;

    int PageCount() { return int(_pages.GetData().size()); }
    void ShowPage(int page);
    void TurnTo(int page);
    void OnClickPrevious() { TurnTo(_page - 1); }
    void OnClickNext() { TurnTo(_page + 1); }
    void OnClickOK();

    int _page = 0;
};

}  // namespace game
