// Base of the lists of what an event pays.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/events/EventRewardCell.h"

namespace game {

class EventRewardsView : public SceneView {
  protected:
    METHODS(EventRewardsView, SceneView, OnClickReturn)

    virtual EventTopModel& Event() const = 0;

  private:
    Ref<Picture> _picture, _logo;
    Ref<Text> _amount;  // points or a score
    EnhScrollerController<EventRewardCell> _rewards;
    Ref<Object> _empty;
    FIELDS(EventRewardsView, (SceneView), _picture, _logo, _amount, _rewards, _empty)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _rewards.JumpToNext(&EventRewardRow::isReached); }
    void OnClickReturn() { Event().BackAsync(); }
};

}  // namespace game
