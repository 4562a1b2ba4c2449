// Reads an episode: where it lies, whose colours it has, and what becomes of its reader afterwards. The engine that plays
// it lives in the scene of M90_01, so everything there may Inject<AdvEngine>.
#pragma once

#include "engine/content/Content.h"
#include "game/app/ScreenPresenter.h"
#include "game/menu/stories/StoryLaunch.h"
#include "game/player/StoryApiService.h"
#include "game/story/script/AdvImportScenarios.h"

namespace game {

class StoryScreenModel : public ScreenPresenter {
  public:
    const std::string& GetStoryId() const { return _shared->Of<StoryLaunch>().storyId; }
    // None when it can't be had; the log says why.
    Task<std::shared_ptr<const AdvImportScenarios>> LoadScenariosAsync();

    // Whether the stage's picture is finished, with the glow of its lamps. Fast pictures go without.
    bool IsPostProcessEnabled() const;

    // Of wipes and windows: those of the story's unit.
    std::string GetUnitColor() const { return FindColor(&AssetUnitParam::unit_color, "#ffffffff"); }
    std::string GetDotColor() const { return FindColor(&AssetUnitParam::dot_color, "#000000ff"); }

    // Such as the question whether to skip, when the end comes meanwhile.
    Task<> WaitUntilDialogsClosedAsync();
    Task<bool> ReportStoryPlayedAsync(bool skip) { return _storyApi->PlayStoryAsync(GetStoryId(), skip); }
    // Where the reader goes on after this episode, in front of the list of all.
    void SetNextScreen(SceneId screen) { _nextScreen = std::move(screen); }
    // The screen is black already.
    Task<> GoOnAsync();

  private:
    std::string FindColor(std::string AssetUnitParam::*color, const char* otherwise) const;

    SceneId _nextScreen;
    Inject<Content> _content;
    Inject<StoryApiService> _storyApi;
};

}  // namespace game
