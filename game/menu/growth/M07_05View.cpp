#include "game/menu/growth/M07_05View.h"

namespace game {

void M07_05View::ShowOutcome() {
    const GrowthCalculator& plan = _model->Plan();
    const CardSkill skill = _model->DescribeSkill(plan.level, plan.LevelAfter());
    _skillName->SetText(skill.name);
    _skillDetail->SetText(skill.detail);
}

}  // namespace game
