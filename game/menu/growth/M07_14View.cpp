#include "game/menu/growth/M07_14View.h"

namespace game {

void M07_14View::ShowChanges() {
    const GrowthCalculator& plan = _model->Plan();
    _level->Show(plan.level, plan.LevelAfter(), plan.MaxLevel());
    _power->Show(_model->GetPower(), _model->GetPowerAfter());
}

}  // namespace game
