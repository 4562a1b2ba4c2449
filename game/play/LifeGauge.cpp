#include "game/play/LifeGauge.h"

namespace game {

void LifeGauge::Recover(int amount) { Change(std::clamp(MaxLife - Life, 0, std::max(amount, 0))); }

void LifeGauge::Damage(int amount) {
    if (Life <= 0 || !IsActive) return;
    Change(-std::clamp(amount, 0, Life));
    if (Life == 0) OnLifeZero();
}

void LifeGauge::Refill() {
    Life = InitialLife;
    if (OnLifeChanged) OnLifeChanged(0);
}

void LifeGauge::Change(int amount) {
    if (amount == 0 || !IsActive) return;
    Life += amount;
    if (OnLifeChanged) OnLifeChanged(amount);
}

}  // namespace game
