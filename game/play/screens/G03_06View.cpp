#include "game/play/screens/G03_06View.h"

#include "engine/data/Format.h"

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
    _continue->SetBusy(true);
    co_await _model->Continue();
    _continue->SetBusy(false);
}

}  // namespace game
