#include "game/play/screens/PlaySounds.h"

namespace game {

namespace {

constexpr int patience = 8;          // misses that the crowd forgives; fewer: it falls silent sooner
constexpr int comboThatCounts = 10;  // its loss is heard, and it wins the crowd back

}  // namespace

void PlaySounds::Setup(InGameController& controller) {
    _play = controller;
    _life = controller.LifeManager.Life;
    controller.ScoreManager.ScoreAdded.Subscribe(this, [this](int, int) { HearCombo(); });
    controller.OnGameOverEvent.Subscribe(this, [this] { _vibration->Vibrate(VibrationKind::Failure); });
    controller.OnCountDownEvent.Subscribe(this, [this](int seconds) { HearCountDown(seconds); });
}

void PlaySounds::Update() {
    if (!_play) return;
    HearLife();
    HearCombo();
    HearCrowd();
}

// What is taken is heard as a miss; only the danger has a sound of its own.
void PlaySounds::HearLife() {
    const int before = std::exchange(_life, _play->LifeManager.Life), threshold = _play->Parameter()._lifeThreshold;
    if (_play->State() != InGameState::Play) return;
    if (_life > before) PlayInKey("se_life_recover");
    else if (before > threshold && _life <= threshold) PlayInKey("se_life_alert");
}

void PlaySounds::HearCombo() {
    const int before = std::exchange(_combo, _play->ScoreManager.Combo());
    if (_combo > before && (_combo == 50 || _combo % 100 == 0)) PlayInKey("se_combo");
    if (_combo < before && before >= comboThatCounts) Play("se_combo_break");
}

void PlaySounds::HearCrowd() {
    constexpr double fadeSeconds = 1.5;
    const int misses = _play->ScoreManager.Count(NoteJudgement::Miss);
    if (_combo >= comboThatCounts) {
        if (misses - _forgivenMisses >= patience) Play("se_applause");
        _forgivenMisses = misses;
    }
    const bool isHeard = _play->State() == InGameState::Play && misses - _forgivenMisses < patience;
    if (isHeard == std::exchange(_isCrowdHeard, isHeard)) return;
    if (isHeard && !_crowd.IsPlaying()) {
        _crowd = _sound->PlaySe("se_crowd", "se_ingame");
        _crowd.SetVolume(0);
    }
    _crowd.SetVolume(isHeard, fadeSeconds);
}

void PlaySounds::HearCountDown(int seconds) {
    const int before = std::exchange(_countDown, seconds);
    if (seconds > 0 && seconds < before) Play("se_countdown");
}

}  // namespace game
