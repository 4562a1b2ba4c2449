#include "game/menu/account/M21_01View.h"

#include "engine/ui/BusyButton.h"

namespace game {

Task<> M21_01View::OnClickOK() {
    {
        const BusyButton busy(*_buttonOK);
        co_await _account->RunAsync(*_signIn);
    }
    co_await _model->NavigateAsync("M16_01", false);
}

}  // namespace game
