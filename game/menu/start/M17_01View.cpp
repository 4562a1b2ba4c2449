#include "game/menu/start/M17_01View.h"

namespace game {

void M17_01View::Leave(bool accepted) {
    _model->SaveAcceptedTermsVersion(accepted);
    _screens->BackAsync();
}

}  // namespace game
