// The stories that the player owns and that are open.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/ChosenStory.h"
#include "game/player/PlayerDataService.h"

namespace game {

struct StoryScenarioCellData {
    std::string scenarioId;
    std::string unitId;
    std::string title, unitName;
    bool isNew = false;  // an episode hasn't been read
    int sort = 0;
    std::vector<std::string> imageIds;  // up to four, beside each other
};

class StorySelectModel : public ScreenPresenter {
  public:
    std::vector<StoryScenarioCellData> BuildScenarioCells() const;  // the newest first
    StoryScenarioCellData BuildPanel(const ScenarioEntity& row) const;  // without its badge
    void SelectScenario(const std::string& id) { _shared->Of<ChosenStory>().id = id; }

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
