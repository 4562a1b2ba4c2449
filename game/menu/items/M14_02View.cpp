#include "game/menu/items/M14_02View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M14_02View::PlatformOnFocus(bool) {
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    _itemIcon->Show(_model->GetKind(), _model->GetId());
    _textName->SetText(_model->GetName());
    _textDescription->SetText(_model->GetDescription());
    _textPeriod->SetText(_model->GetPeriodText());
    return {};
}

}  // namespace game
