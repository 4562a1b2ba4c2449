#include "game/menu/growth/M07_05View.h"

namespace game {

void M07_05View::ShowOutcome() {
    _skillName->SetText(_model->GetSkillName());
    _skillDetail->SetText(_model->GetSkillDetailAfter());
}

}  // namespace game
