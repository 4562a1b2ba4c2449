// What the screens of events have in common: when it is on, and what happens when it is over.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/master/MasterSubSystem.h"
#include "game/player/EventRankingApiService.h"

namespace game {

class EventPresenter : public ScreenPresenter {
  public:
    std::string GetPeriodText(const EventEntity& event) const;

  protected:
    // In place of a place: there is none yet, or it lies beyond those that are counted.
    std::string GetUnrankedText(const EventRankingApiService& ranking) const;
    // Tells the player that it is over, and leads home.
    Task<> LeaveClosedEvent();

  private:
    bool _isLeaving = false;
};

}  // namespace game
