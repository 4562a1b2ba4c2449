#include "game/menu/events/EventPresenter.h"

#include "engine/data/Format.h"

namespace game {

std::string EventPresenter::GetPeriodText(const EventEntity& event) const {
    const auto open = GameUtility::TryParseDate(event.open_at), close = GameUtility::TryParseDate(event.close_at);
    if (!open || !close) return "";
    constexpr const char* format = "{0:MM/dd HH:mm}";
    return GetText("UI_TEXT_M03_01_31",
                   TextArguments{*Format(format, open->ToLocal()), *Format(format, close->ToLocal())});
}

std::string EventPresenter::GetUnrankedText(const EventRankingApiService& ranking) const {
    if (ranking.MyRank.rank == 0) return GetText("UI_TEXT_UNRANKED");
    return GetText("UI_TEXT_BEYOND_RANKING",
                   TextArguments{*Format("{0:#,0}", GetMasterSubSystem().constants.MAX_RANKING)});
}

Task<> EventPresenter::LeaveClosedEvent() {
    if (std::exchange(_isLeaving, true)) co_return;
    const ScopeGuard left([this] { _isLeaving = false; });  // also when the dialog goes unanswered
    co_await ShowCommonDialogAsync("D50_01_01");
    co_await WaitUntilInputUnblockedAsync();
    co_await NavigateAsync("M02_01", false);
}

}  // namespace game
