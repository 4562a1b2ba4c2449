#include "game/story/script/AdvCommandEffectBase.h"

#include "game/story/script/AdvEngine.h"

namespace game {

AdvCommandEffectBase::AdvCommandEffectBase(const StringGridRow& row)
    : AdvCommandWaitBase(row), _targetName(row.ParseCell<std::string>(AdvColumnName::Arg1)) {
    TryParseText(_targetName, _targetType);  // any other name is a picture's, a layer's or a window's
}

static Object* FindWindow(AdvEngine& engine, AdvEffectTargetType type, std::string_view name) {
    IAdvUiMessageWindowManager* windows = engine.MessageWindowManager().UiMessageWindowManager();
    if (!windows || type == AdvEffectTargetType::MessageWindow) return windows ? &windows->SceneObject() : nullptr;
    IAdvUiMessageWindow** window = windows->AllWindows().Find(name);
    return window && type == AdvEffectTargetType::Default ? &(*window)->SceneObject() : nullptr;
}

void AdvCommandEffectBase::OnStart(AdvEngine& engine, EffectEnd end) {
    AdvEffectManager& effects = engine.EffectManager();
    Object* target = effects.FindTarget(_targetType, _targetName);
    if (!target) target = FindWindow(engine, _targetType, _targetName);
    if (target) return OnStartEffect(*target, engine, end);
    if (!effects.IsSilent()) LogError(_targetName + " is not found", AdvColumnName::Arg1);
    end();
}

}  // namespace game
