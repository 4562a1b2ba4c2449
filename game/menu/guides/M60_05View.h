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
    // The second of two quick taps isn't meant for the button that the next page brings.
    virtual bool TakesTaps() const { return !_pages->IsScrolling(); }

  private:
    Ref<Button> _buttonPrevious, _buttonNext, _buttonOK;
    FIELDS(M60_05View, (SceneView), _pages, _buttonPrevious, _buttonNext, _buttonOK)
    METHODS(M60_05View, SceneView, OnClickPrevious, OnClickNext, OnClickOK)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;

    void Turn(int pages) {
        if (TakesTaps()) _pages.Turn(pages);
    }
    void OnClickPrevious() { Turn(-1); }
    void OnClickNext() { Turn(1); }
    void OnClickOK();
};

}  // namespace game
