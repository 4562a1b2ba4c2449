#include "game/menu/options/M20_06View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M20_06View::PlatformOnFocus(bool isLoad) {
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    _cards.SetCellData(_model->BuildCells(), isLoad);
    _buttonReset->SetInteractable(_model->IsPlaceTaken());
    return {};
}

}  // namespace game
