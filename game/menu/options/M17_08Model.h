// A new player's choice between fine and fast pictures.
#pragma once

#include "game/app/GraphicsOption.h"
#include "game/app/ScreenPresenter.h"
#include "game/player/TutorialService.h"

namespace game {

class M17_08Model : public ScreenPresenter {
  public:
    void SetHighQuality(bool high) { _graphics->SetHighQuality(high); }
    void SetDefaultHighQuality() { SetHighQuality(true); }

    // The server knows that the choice is made.
    Task<bool> AdvanceTutorialStep() {
        constexpr int thisStep = 300;
        return _tutorial->AdvanceTutorialStep(_tutorial->GetNextTutorialStep(thisStep));
    }

  private:
    Inject<GraphicsOption> _graphics;
    Inject<TutorialService> _tutorial;
};

}  // namespace game
