// An effect on something that is seen: the column Arg1 names it.
#pragma once

#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/stage/AdvEffectManager.h"

namespace game {

class AdvCommandEffectBase : public AdvCommandWaitBase {
  public:
    explicit AdvCommandEffectBase(const StringGridRow& row);

    virtual void OnStartEffect(Object& target, AdvEngine& engine, EffectEnd end) = 0;

  private:
    void OnStart(AdvEngine& engine, EffectEnd end) final;

    std::string _targetName;
    AdvEffectTargetType _targetType = AdvEffectTargetType::Default;
};

}  // namespace game
