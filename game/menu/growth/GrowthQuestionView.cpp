#include "game/menu/growth/GrowthQuestionView.h"

namespace game {

Task<> GrowthQuestionView::PlatformOnFocus(bool) {
    ShowChanges();
    _costs.SetCellData(Costs());
    return {};
}

// A refusal has been explained; the player may try again.
Task<> GrowthQuestionView::OnClickOK() {
    if (!co_await SpendAsync()) co_return;
    co_await _screens->BackAsync();
    co_await _screens->NavigateAsync(Result());
}

}  // namespace game
