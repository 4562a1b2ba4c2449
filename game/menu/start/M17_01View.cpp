#include "game/menu/start/M17_01View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M17_01View::PlatformOnFocus(bool) {
    _screens->GetSoundController()->PlaySe("se_dialog", "se_system");
    return {};
}

void M17_01View::Leave(bool accepted) {
    _model->SaveAcceptedTermsVersion(accepted);
    _screens->BackAsync();
}

}  // namespace game
