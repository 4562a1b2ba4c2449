// Chooses a story to read.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/stories/ScenarioPanel.h"

namespace game {

class M04_09View : public ScreenView<StorySelectModel> {
    EnhScrollerController<ScenarioPanel> _stories;
    Ref<Object> _empty;
    FIELDS(M04_09View, (SceneView), _stories, _empty)
    METHODS(M04_09View, SceneView, OnClickScenario, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _stories->SlideIn(); }

    void OnClickScenario(const StoryScenarioCellData& story) { _model->SelectScenario(story.scenarioId); }
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }
};

}  // namespace game
