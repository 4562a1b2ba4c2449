// A card that has played, as it grows: its gauge fills, and each new level is stamped on.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Slider.h"
#include "game/menu/live/LiveResultGrowthModel.h"
#include "game/menu/parts/CardIcon.h"
#include "game/sound/SoundController.h"

namespace game {

class M03_03Card : public Component {
  public:
    // As it was before the live.
    void SetCard(const ResultCardGrowth& growth);
    // Grows to what it is now.
    void Grow(float seconds);
    // All at once; also what has not begun.
    void Complete();

  private:
    void Author() override { _animator = GetObject().Get<Animator>(); }

    Ref<CardIcon> _card;
    Ref<Object> _levelUp, _levelMax, _exp;
    Ref<Gauge> _gauge;
    Ref<Text> _textExp;
    Ref<Animator> _animator;
    FIELDS(M03_03Card, (), _card, _levelUp, _levelMax, _exp, _gauge, _textExp, _animator)

    void OnDisable() override { _growing.Complete(); }
    void ShowExp(int exp);
    void ShowLevel(int level);

    Inject<LiveResultGrowthModel> _model;
    Inject<SoundController> _sound;
    ResultCardGrowth _growth;
    int _shownLevel = 0;
    Tween _growing;
};

}  // namespace game
