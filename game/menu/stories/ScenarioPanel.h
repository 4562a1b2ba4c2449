// A story as a band of its artists, with its title on it:
//
//   EnhScrollerController<ScenarioPanel> _stories;     // <List field="_stories" cell="ScenarioPanel"/>
//   void OnClickScenario(const StoryScenarioCellData& story);
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/stories/ScenarioIcon.h"
#include "game/menu/stories/StorySelectModel.h"

namespace game {

class ScenarioPanel : public EnhCellView<StoryScenarioCellData> {
    Ref<ScenarioIcon> _pictures;
    Ref<Text> _title, _unit;
    Ref<Object> _new;
    FIELDS(ScenarioPanel, (ListCell), _pictures, _title, _unit, _new)

    void UpdateCellView() override;
};

}  // namespace game
