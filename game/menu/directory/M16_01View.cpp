#include "game/menu/directory/M16_01View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M16_01View::PlatformOnFocus(bool) {
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    return {};
}

}  // namespace game
