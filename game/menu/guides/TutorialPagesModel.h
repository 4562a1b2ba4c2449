// The pages of the guide that was asked for.
#pragma once

#include "game/app/SpotTutorialService.h"
#include "game/menu/guides/GuidePageCell.h"

namespace game {

class TutorialPagesModel : public ScreenPresenter {
  public:
    std::vector<GuidePage> BuildRows() const;
    void MarkSeen() { _guides->MarkSpotTutorialSeen(); }

  private:
    Inject<SpotTutorialService> _guides;
};

}  // namespace game
