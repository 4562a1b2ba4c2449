// Chooses an episode of a story.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/stories/EpisodeCell.h"
#include "game/menu/stories/ScenarioIcon.h"

namespace game {

class M04_01View : public ScreenView<EpisodeListModel> {
    Ref<ScenarioIcon> _pictures;
    Ref<Text> _title, _unit;
    EnhScrollerController<EpisodeCell> _episodes;
    FIELDS(M04_01View, (SceneView), _pictures, _title, _unit, _episodes)
    METHODS(M04_01View, SceneView, OnClickEpisode, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _episodes->SlideIn(); }
    void PlatformOnAnimInCompleted() override;

    Task<> OnClickEpisode(StoryMenuCellData episode);
    void OnClickReturn() { _model->NavigateAsync("M04_09", false); }
};

}  // namespace game
