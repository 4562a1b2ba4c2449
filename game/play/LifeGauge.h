// The player's life in one play. It may stand above a full gauge: skills fill it up to MaxLife.
#pragma once

#include "engine/core/Event.h"
#include "game/Game.h"

namespace game {

class LifeGauge {
  public:
    int Life = 1000;
    int InitialLife = 1000;  // a full gauge
    int MaxLife = 2000;
    bool IsActive = true;  // off: nothing changes the life

    Event<> OnLifeZero;                             // once each time it falls to 0
    std::function<void(int change)> OnLifeChanged;  // 0: it was refilled

    void Recover(int amount);
    void Damage(int amount);
    void Refill();
    float LifeRate() const { return InitialLife == 0 ? 0 : float(Life) / float(InitialLife); }

  private:
    void Change(int amount);
};

}  // namespace game
