#include "game/menu/events/EventPresenter.h"

namespace game {

std::string EventPresenter::GetPeriodText(const EventEntity& event) const {
    const auto open = GameUtility::TryParseDate(event.open_at), close = GameUtility::TryParseDate(event.close_at);
    if (!open || !close) return "";
    return GetText("UI_TEXT_M03_01_31", TextArguments{GameUtility::FormatDateTime(open->ToLocal()),
                                                      GameUtility::FormatDateTime(close->ToLocal())});
}

Task<> EventPresenter::LeaveClosedEvent() {
    if (std::exchange(_isLeaving, true)) co_return;
    const ScopeGuard left([this] { _isLeaving = false; });  // also when the dialog goes unanswered
    co_await ShowCommonDialogAsync("D50_01_01");
    co_await WaitUntilInputUnblockedAsync();
    co_await NavigateAsync(SceneId::M02_01, false);
}

}  // namespace game
