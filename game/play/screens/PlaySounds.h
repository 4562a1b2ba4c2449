// What is heard and felt of a play besides its notes: combos, life that runs out or comes back, the beats before it
// goes on, and the crowd, which falls quiet when too much goes wrong.
#pragma once

#include "game/play/InGameController.h"
#include "game/sound/SoundController.h"
#include "game/sound/VibrationService.h"

namespace game {

class PlaySounds : public Component {
  public:
    void Setup(InGameController& controller);

    FIELDS(PlaySounds, ())

  private:
    void Update() override;
    void OnDisable() override { _crowd.Stop(); }
    void HearLife();
    void HearCombo();
    void HearCountDown(int seconds);
    void HearCrowd();
    void Play(std::string_view cue) { _sound->PlaySe(cue, "se_ingame"); }
    void PlayInKey(std::string_view cue) { _sound->PlaySe(cue, "se_ingame", _play->EffectSpeed()); }

    Inject<SoundController> _sound;
    Inject<VibrationService> _vibration;
    Ref<InGameController> _play;
    int _life = 0, _combo = 0, _countDown = 0;  // as heard last
    int _forgivenMisses = 0;                    // before the last good combo
    PlayingSound _crowd;
    bool _isCrowdHeard = false;
};

}  // namespace game
