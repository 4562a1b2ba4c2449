// A reward of a song: what earns it, and a mark that is stamped on once it is earned.
#pragma once

#include "engine/motion/Animator.h"
#include "game/menu/live/MusicRewardsModel.h"
#include "game/menu/parts/ItemIcon.h"
#include "game/sound/SoundController.h"

namespace game {

class M03_06Reward : public Component {
  public:
    void SetData(const MusicRewardData& data);
    // Stamps the mark on after some seconds. Of several only the first is heard.
    void Reveal(float delay, bool isHeard) {
        _isHeard = isHeard;
        _animator->Play("Reveal", -delay);
    }
    void Skip() { _animator->SetTrigger("Skip"); }
    bool IsRevealing() const { return _animator->IsIn("Reveal"); }

  private:
    void Author() override { _animator = GetObject().Get<Animator>(); }

    Ref<ItemIcon> _icon;
    Ref<Text> _condition;
    Ref<Object> _clear;
    Ref<Animator> _animator;
    FIELDS(M03_06Reward, (), _icon, _condition, _clear, _animator)
    METHODS(M03_06Reward, Component, PlaySE)

    void PlaySE() {
        if (_isHeard) _sound->PlaySe("se_assets_acquired", "se_outgame");
    }

    Inject<SoundController> _sound;
    bool _isHeard = false;
};

}  // namespace game
