#include "game/menu/profile/M61_02View.h"

#include "game/rules/InputTextFilter.h"

namespace game {

void M61_02View::Wake() { _inputField->check = FilterCharacter; }

Task<> M61_02View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _inputField->SetText(_model->GetOwn().comment);
    return {};
}

// What the server says to it lies over the profile.
Task<> M61_02View::OnClickOK() {
    co_await _model->CloseLayerAsync(false);
    co_await _model->ChangeCommentAsync(_inputField->GetText());
}

}  // namespace game
