#include "game/menu/growth/M07_16View.h"

namespace game {

void M07_16View::ShowChanges() {
    const GrowthCalculator& plan = _model->Plan();
    _level->Show(plan.level, plan.LevelAfter(), plan.MaxLevel());
}

}  // namespace game
