#include "game/menu/growth/M07_15View.h"

namespace game {

void M07_15View::ShowMore() {
    _maxLevel->SetText("/ " + std::to_string(_skill->Plan().MaxLevel()));
    _skillName->SetText(_skill->GetSkillName());
    _skillDetail->SetText(_skill->DescribeSkill(_model->Before().skillLevel, _model->After().skillLevel));
}

}  // namespace game
