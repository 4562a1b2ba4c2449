// The event in which the best score counts.
#pragma once

#include "game/menu/events/EventTopView.h"
#include "game/menu/events/ScoreChallengeTopModel.h"

namespace game {

class M50_04View : public EventTopView {
    Ref<Text> _highScore, _missionBonus;
    FIELDS(M50_04View, (EventTopView), _highScore, _missionBonus)

    EventTopModel& Event() const override { return *_event; }
    SceneId RewardScreen() const override { return "M50_11"; }
    void ShowReached() override;

    Inject<ScoreChallengeTopModel> _event;
};

}  // namespace game
