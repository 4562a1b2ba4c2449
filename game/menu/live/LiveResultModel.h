// What a live has brought.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/LiveApiService.h"

namespace game {

class LiveResultModel : public ScreenPresenter {
  public:
    const LiveSessionRecord& Record() const { return *_context->LiveSession; }
    SceneId ReturnScene() const { return Record().returnScene.IsNone() ? SceneId::M03_01 : Record().returnScene; }

    // Reports the play and gives what the server pays for it: nothing for one that it doesn't know of, or when it
    // has refused it and the player has been told.
    Task<std::vector<GainedObject>> FinishAsync();

  private:
    Inject<LiveApiService> _live;
};

}  // namespace game
