// An effect on something that is seen: a picture, a layer, a message window, a camera.
#pragma once

#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/stage/AdvEffectManager.h"

namespace game {

class AdvCommandEffectBase : public AdvCommandWaitBase {
  public:
    // The column Arg1 names it.
    explicit AdvCommandEffectBase(const StringGridRow& row);
    AdvCommandEffectBase(const StringGridRow& row, AdvEffectTargetType type, std::string name)
        : AdvCommandWaitBase(row), _targetName(std::move(name)), _targetType(type) {}

    std::optional<AdvColumnName> TargetColumn() const override {
        return _targetType == AdvEffectTargetType::Default ? std::optional(AdvColumnName::Arg1) : std::nullopt;
    }
    virtual void OnStartEffect(Object& target, AdvEngine& engine, EffectEnd end) = 0;

  protected:
    const std::string& TargetName() const { return _targetName; }

  private:
    void OnStart(AdvEngine& engine, EffectEnd end) final;

    std::string _targetName;
    AdvEffectTargetType _targetType = AdvEffectTargetType::Default;
};

}  // namespace game
