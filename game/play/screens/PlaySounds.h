// What is heard of a play besides its notes: combos, life that runs out or comes back, the beats before it goes on.
#pragma once

#include "game/play/InGameController.h"
#include "game/sound/SoundController.h"

namespace game {

class PlaySounds : public Component {
  public:
    void Setup(InGameController& controller);

    FIELDS(PlaySounds, ())

  private:
    void Update() override { HearLife(); }
    void HearLife();
    void HearCombo();
    void HearCountDown(int seconds);
    void Play(std::string_view cue) { _sound->PlaySe(cue, "se_ingame"); }

    Inject<SoundController> _sound;
    Ref<InGameController> _play;
    int _life = 0, _combo = 0, _countDown = 0;  // as heard last
};

}  // namespace game
