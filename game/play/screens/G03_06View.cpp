#include "game/play/screens/G03_06View.h"

#include "engine/data/Format.h"
#include "engine/ui/BusyButton.h"

namespace game {

Task<> G03_06View::PlatformOnFocus(bool) {
    const int cost = _model->ContinueCost(), owned = _model->OwnedOrbs();
    _price->SetActive(cost > 0);
    _cost->SetText(std::to_string(cost));
    _owned->SetText(*Format("You have {0:#,0}", owned));
    _continue->SetInteractable(owned >= cost);
    return {};
}

Task<> G03_06View::OnClickContinue() {
    const BusyButton busy(*_continue);
    co_await _model->Continue();
}

}  // namespace game
