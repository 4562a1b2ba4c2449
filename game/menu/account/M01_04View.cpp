#include "game/menu/account/M01_04View.h"

namespace game {

Task<> M01_04View::OnClickDataTransfer() {
    if (!co_await _account->TransferAsync(*_signIn)) co_await _model->GoBackAsync();
}

// The title shows whose data there is: it comes back once that is settled.
Task<> M01_04View::OnClickCacheClear() {
    co_await _account->ClearCache();
    co_await _model->GoBackAsync();
}

Task<> M01_04View::OnClickDataDelete() {
    co_await _account->DeletePlayerData();
    co_await _model->GoBackAsync();
}

}  // namespace game
