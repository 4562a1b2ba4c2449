#include "game/menu/gacha/M12_06View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M12_06View::PlatformOnFocus(bool isLoad) {
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    if (isLoad) _cards.SetCellData(_model->BuildRows());
    return {};
}

}  // namespace game
