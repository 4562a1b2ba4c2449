#include "game/menu/growth/M07_17View.h"

namespace game {

void M07_17View::ShowMore() {
    _topRank->SetText("/ " + std::to_string(_model->TopRank()));
    _model->GetSoundController()->PlaySe("se_awakening", "se_outgame");
}

}  // namespace game
