#include "game/menu/stories/ScenarioPanel.h"

namespace game {

void ScenarioPanel::UpdateCellView() {
    _pictures->Show(Data().imageIds);
    _title->SetText(Data().title);
    _unit->SetText(Data().unitName);
    _new->SetActive(Data().isNew);
}

}  // namespace game
