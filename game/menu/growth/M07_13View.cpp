#include "game/menu/growth/M07_13View.h"

namespace game {

std::vector<GrowthResultView::Change> M07_13View::Changes() const {
    const Card &before = _model->Before(), &after = _model->After();
    const CardStatuseEntity weaker = _model->StrengthsOf(before), stronger = _model->StrengthsOf(after);
    return {{before.level, after.level},
            {_model->PowerOf(before), _model->PowerOf(after)},
            {weaker.performance, stronger.performance},
            {weaker.stamina, stronger.stamina},
            {weaker.technique, stronger.technique}};
}

}  // namespace game
