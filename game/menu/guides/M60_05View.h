// The pages of a guide, to swipe or tap through. It closes on its last page.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/guides/TutorialPagesModel.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

class M60_05View : public ScreenView<TutorialPagesModel> {
  protected:
    SwipeScrollerController<GuidePageCell> _pages;
    virtual void ShowPage();  // it has come into view

  private:
    Ref<Button> _buttonPrevious, _buttonNext, _buttonOK;
    FIELDS(M60_05View, (SceneView), _pages, _buttonPrevious, _buttonNext, _buttonOK)
    METHODS(M60_05View, SceneView, OnClickPrevious, OnClickNext, OnClickOK)

    void Wake() override {
        _pages.page.SubscribeChanges(this, [this](int) { ShowPage(); });
    }
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;

    void OnClickPrevious() { _pages.Turn(-1); }
    void OnClickNext() { _pages.Turn(1); }
    void OnClickOK();
};

}  // namespace game
