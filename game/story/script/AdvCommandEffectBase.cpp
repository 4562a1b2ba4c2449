#include "game/story/script/AdvCommandEffectBase.h"

#include "game/story/script/AdvEngine.h"

namespace game {

AdvCommandEffectBase::AdvCommandEffectBase(const StringGridRow& row)
    : AdvCommandWaitBase(row), _targetName(row.ParseCell<std::string>(AdvColumnName::Arg1)) {
    TryParseText(_targetName, _targetType);  // any other name is a picture's, a layer's or a window's
}

void AdvCommandEffectBase::OnStart(AdvEngine& engine, EffectEnd end) {
    AdvEffectManager& effects = engine.EffectManager();
    if (Object* target = effects.FindTarget(_targetType, _targetName)) return OnStartEffect(*target, engine, end);
    if (!effects.IsSilent()) LogError(_targetName + " is not found", AdvColumnName::Arg1);
    end();
}

}  // namespace game
