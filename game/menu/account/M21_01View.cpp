#include "game/menu/account/M21_01View.h"

namespace game {

Task<> M21_01View::PlatformOnFocus(bool) {
    _buttonOK->SetBusy(false);
    return {};
}

Task<> M21_01View::OnClickOK() {
    _buttonOK->SetBusy(true);
    co_await _account->RunAsync(*_signIn);
    _buttonOK->SetBusy(false);
    co_await _model->NavigateAsync(SceneId::M16_01, false);
}

}  // namespace game
