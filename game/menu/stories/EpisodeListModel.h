// The episodes of a story: which are open, which are new, and how one begins.
#pragma once

#include "game/menu/stories/StorySelectModel.h"
#include "game/player/StoryApiService.h"

namespace game {

struct StoryMenuCellData {
    std::string storyId;
    std::string numberLabel, title;
    bool isNew = false, isLocked = false;
    std::string eventName;  // of a locked one: the event that opens it
};

class EpisodeListModel : public ScreenPresenter {
  public:
    std::vector<StoryMenuCellData> BuildEpisodeCells();  // and the panel
    const StoryScenarioCellData& CurrentScenarioPanel() const { return _panel; }

    Task<bool> StartEpisodeAsync(std::string storyId);  // false: the server won't have it, as the player was told
    Task<> ShowLockedEpisodeDialogAsync(std::string eventName);

  private:
    std::string FindEventName(const StoryEntity& episode) const;

    Inject<StorySelectModel> _stories;
    Inject<PlayerDataService> _player;
    Inject<StoryApiService> _storyApi;
    StoryScenarioCellData _panel;
};

}  // namespace game
