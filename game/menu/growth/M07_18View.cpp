#include "game/menu/growth/M07_18View.h"

namespace game {

void M07_18View::ShowChanges() {
    _rank->Show(_model->Rank(), _model->NextRank(), _model->TopRank());
    _maxLevel->Show(_model->MaxLevel(), _model->NextMaxLevel());
}

}  // namespace game
