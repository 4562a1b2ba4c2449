// Asks before something is spent on a card, and shows what has come of it.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/growth/ChangeRow.h"
#include "game/menu/parts/RewardCell.h"

namespace game {

class GrowthQuestionView : public SceneView {
  protected:
    virtual void ShowChanges() = 0;
    virtual std::vector<GainedObject> Costs() const = 0;
    virtual Task<bool> SpendAsync() = 0;
    virtual SceneId Result() const = 0;

  private:
    Task<> PlatformOnFocus(bool isLoad) override;
    Task<> OnClickOK();
    void OnClickCancel() { _screens->BackAsync(); }

    EnhScrollerController<RewardCell> _costs;
    FIELDS(GrowthQuestionView, (SceneView), _costs)
    METHODS(GrowthQuestionView, SceneView, OnClickOK, OnClickCancel)

    Inject<ScreenPresenter> _screens;
};

}  // namespace game
