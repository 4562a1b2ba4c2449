// The pages of a guide, to swipe or tap through. It closes on its last page.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/guides/TutorialPagesModel.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

class M60_05View : public ScreenView<TutorialPagesModel> {
    SwipeScrollerController<GuidePageCell> _pages;
    Ref<Button> _buttonPrevious, _buttonNext, _buttonOK;
    FIELDS(M60_05View, (SceneView), _pages, _buttonPrevious, _buttonNext, _buttonOK)
    METHODS(M60_05View, SceneView, OnClickPrevious, OnClickNext, OnClickOK)

    void Wake() override {
        _pages.page.Subscribe(this, [this](int) { ShowButtons(); });
    }
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _pages.GoTo(0); }
    void ShowButtons();

    void OnClickPrevious() { _pages.Turn(-1); }
    void OnClickNext() { _pages.Turn(1); }
    void OnClickOK();
};

}  // namespace game
