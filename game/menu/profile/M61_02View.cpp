#include "game/menu/profile/M61_02View.h"

#include "engine/ui/BusyButton.h"
#include "game/rules/InputTextFilter.h"

namespace game {

void M61_02View::Wake() { _inputField->check = FilterCharacter; }

Task<> M61_02View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _inputField->SetText(_model->GetOwn().comment);
    return {};
}

// What the server refuses stays to be changed.
Task<> M61_02View::OnClickOK() {
    const BusyButton busy(*_buttonOK);
    if (co_await _model->ChangeCommentAsync(_inputField->GetText())) co_await _model->CloseLayerAsync();
}

}  // namespace game
