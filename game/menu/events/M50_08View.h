// What an event pays for points.
#pragma once

#include "game/menu/events/EventRewardsView.h"
#include "game/menu/events/TotalScoreRankingTopModel.h"

namespace game {

class M50_08View : public EventRewardsView {
    FIELDS(M50_08View, (EventRewardsView))

    EventTopModel& Event() const override { return *_event; }

    Inject<TotalScoreRankingTopModel> _event;
};

}  // namespace game
