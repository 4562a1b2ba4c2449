#include "game/menu/items/M14_02View.h"

namespace game {

Task<> M14_02View::PlatformOnFocus(bool) {
    _itemIcon->Show(_model->GetKind(), _model->GetId());
    _textName->SetText(_model->GetName());
    _textDescription->SetText(_model->GetDescription());
    _textPeriod->SetText(_model->GetPeriodText());
    return {};
}

}  // namespace game
