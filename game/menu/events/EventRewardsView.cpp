#include "game/menu/events/EventRewardsView.h"

namespace game {

Task<> EventRewardsView::PlatformOnFocus(bool) {
    const auto event = Event().FindEvent();
    _picture->SetAddress(event ? event->image_id : "");
    _logo->SetAddress(event ? event->logo_id : "");
    _amount->SetText(Event().FormatAmount(Event().GetReached()));
    std::vector<EventRewardRow> rows;
    for (EventReward& reward : Event().BuildRewards()) {
        std::string threshold = Event().FormatThreshold(reward.threshold);
        rows.push_back({std::move(reward), std::move(threshold)});
    }
    _empty->SetActive(rows.empty());
    _rewards.SetCellData(std::move(rows), false);
    return {};
}

}  // namespace game
