#include "game/menu/growth/M07_17View.h"

namespace game {

void M07_17View::ShowMore() {
    _topRank->SetText("/ " + std::to_string(_model->TopRank()));
    // The cheers of every growth join it.
    constexpr float volume = 0.45f;
    _model->GetSoundController()->PlaySe("se_awakening", "se_outgame").SetVolume(volume);
}

}  // namespace game
