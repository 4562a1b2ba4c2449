#include "game/play/screens/PlaySounds.h"

namespace game {

void PlaySounds::Setup(InGameController& controller) {
    _play = controller;
    _life = controller.LifeManager.Life;
    controller.ScoreManager.ScoreAdded.Subscribe(this, [this](int, int) { HearCombo(); });
    controller.OnCountDownEvent.Subscribe(this, [this](int seconds) { HearCountDown(seconds); });
}

// What is taken is heard as a miss; only the danger has a sound of its own.
void PlaySounds::HearLife() {
    if (!_play) return;
    const int before = std::exchange(_life, _play->LifeManager.Life), threshold = _play->Parameter()._lifeThreshold;
    if (_play->State() != InGameState::Play) return;
    if (_life > before) Play("se_life_recover");
    else if (before > threshold && _life <= threshold) Play("se_life_alert");
}

void PlaySounds::HearCombo() {
    const int before = std::exchange(_combo, _play->ScoreManager.Combo());
    if (_combo > before && (_combo == 50 || _combo % 100 == 0)) Play("se_combo");
}

void PlaySounds::HearCountDown(int seconds) {
    const int before = std::exchange(_countDown, seconds);
    if (seconds > 0 && seconds < before) Play("se_countdown");
}

}  // namespace game
