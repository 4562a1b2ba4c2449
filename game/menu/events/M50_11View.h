// What an event pays for scores.
#pragma once

#include "game/menu/events/EventRewardsView.h"
#include "game/menu/events/ScoreChallengeTopModel.h"

namespace game {

class M50_11View : public EventRewardsView {
    FIELDS(M50_11View, (EventRewardsView))

    EventTopModel& Event() const override { return *_event; }

    Inject<ScoreChallengeTopModel> _event;
};

}  // namespace game
