// The event in which points are collected: the player's place among all.
#pragma once

#include "game/menu/events/EventPlace.h"
#include "game/menu/events/EventTopView.h"
#include "game/menu/events/TotalScoreRankingTopModel.h"
#include "game/menu/parts/PowerNumber.h"

namespace game {

class M50_03View : public EventTopView {
    Ref<EventPlace> _place;
    Ref<Text> _unranked;
    Ref<PowerNumber> _points;
    FIELDS(M50_03View, (EventTopView), _place, _unranked, _points)
    METHODS(M50_03View, EventTopView, OnClickRanking, OnClickBonus)

    EventTopModel& Event() const override { return *_event; }
    SceneId RewardScreen() const override { return "M50_08"; }
    void ShowReached() override;

    void OnClickRanking();
    void OnClickBonus() { GoTo("M03_17"); }

    Inject<TotalScoreRankingTopModel> _event;
};

}  // namespace game
