// Reads an episode: where it lies, and where its reader goes afterwards. The engine that plays it lives in the scene of
// M90_01, so everything there may Inject<AdvEngine>.
#pragma once

#include "engine/content/Content.h"
#include "game/app/ScreenPresenter.h"
#include "game/menu/stories/StoryLaunch.h"
#include "game/story/script/AdvImportScenarios.h"

namespace game {

class StoryScreenModel : public ScreenPresenter {
  public:
    const std::string& GetStoryId() const { return _shared->Of<StoryLaunch>().storyId; }
    Task<std::shared_ptr<const AdvImportScenarios>> LoadScenariosAsync();  // throws when there are none

  private:
    Inject<Content> _content;
};

}  // namespace game
