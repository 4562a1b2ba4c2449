#include "game/menu/stories/ScenarioPanel.h"

namespace game {

void ScenarioPanel::UpdateCellView() {
    const bool opensSoon = !_model->IsMade(SceneId::M04_01);
    _pictures->Show(Data().imageIds);
    _title->SetText(Data().title);
    _unit->SetText(Data().unitName);
    _new->SetActive(Data().isNew && !opensSoon);
    _soon->SetActive(opensSoon);
}

}  // namespace game
