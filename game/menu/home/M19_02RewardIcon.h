// A day of a login bonus: its present, and the stamp that lands on it.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Text.h"
#include "game/menu/home/LoginBonusModel.h"
#include "game/menu/parts/EveryIconS.h"
#include "game/sound/SoundController.h"

namespace game {

class M19_02RewardIcon : public Component {
  public:
    void Setup(const LoginBonusDayCellData& day);
    // Wait, Pop, Get and Next, or GetIdle and NextIdle for who doesn't want to wait.
    void Play(std::string_view state) { Get<Animator>()->Play(state); }

  private:
    Ref<Object> _before, _today, _specialFrame, _getIcon, _nextIcon;
    Ref<EveryIconS> _rewardIcon;
    Ref<Text> _textDay, _textRewardCount;
    FIELDS(M19_02RewardIcon, (), _before, _today, _specialFrame, _getIcon, _nextIcon, _rewardIcon, _textDay,
           _textRewardCount)
    METHODS(M19_02RewardIcon, Component, PlayAssetsAcquiredSE, PlayNextIconSE)

    void PlayAssetsAcquiredSE() { _sounds->PlaySe("se_assets_acquired_big", "se_outgame"); }
    void PlayNextIconSE() { _sounds->PlaySe("se_shift", "se_system"); }

    Inject<SoundController> _sounds;
};

}  // namespace game
