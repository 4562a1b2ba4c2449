#include "game/menu/growth/M07_15View.h"

namespace game {

void M07_15View::ShowMore() {
    _maxLevel->SetText("/ " + std::to_string(_skill->Plan().MaxLevel()));
    const CardSkill skill = _skill->DescribeSkill(_model->Before().skillLevel, _model->After().skillLevel);
    _skillName->SetText(skill.name);
    _skillDetail->SetText(skill.detail);
}

}  // namespace game
