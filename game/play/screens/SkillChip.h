// A skill at work: its name, what it does, and how long it still lasts.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/play/SkillEffect.h"

namespace game {

class SkillChip : public Component {
  public:
    void Show(const SkillEffect& skill);
    float SecondsLeft() const { return _skill ? _skill->RemainingSeconds.Get() : 0; }

  private:
    void Update() override;

    Ref<CanvasGroup> _group;
    Ref<Icon> _icon;
    Ref<Text> _name, _type, _time;
    Ref<Panel> _fill;
    FIELDS(SkillChip, (), _group, _icon, _name, _type, _time, _fill)

    const SkillEffect* _skill = nullptr;
    int _shownSeconds = -1;
};

}  // namespace game
