#include "game/play/screens/SkillChip.h"

#include "engine/core/Log.h"
#include "game/play/view/Mood.h"

namespace game {

namespace {

struct Look {
    const char *icon, *type;
};

Look LookOf(SkillEffectType type) {
    switch (type) {
        case SkillEffectType::ScoreUp: return {"star", "More points"};
        case SkillEffectType::LifeUp: return {"favorite", "More life"};
        case SkillEffectType::EvaluationBoost: return {"check", "Better judgement"};
        default: return {"music_note", "On stage"};
    }
}

}  // namespace

void SkillChip::Show(const SkillEffect& skill) {
    _skill = &skill;
    _shownSeconds = -1;
    const Look look = LookOf(skill.EffectType());
    const Color color = Mood::ColorOf(skill.EffectType());
    _icon->SetIcon(look.icon);
    _icon->SetColor(color);
    _type->SetText(look.type);
    _type->SetColor(color);
    _fill->SetColor(color);
    _name->SetText(skill.Parameter().Name);
    GetObject().SetActive(true);
}

void SkillChip::Update() {
    if (!_skill) return;
    const float left = SecondsLeft();
    if (left <= 0) {
        _skill = nullptr;
        return GetObject().SetActive(false);
    }
    _group->SetAlpha(std::min(1.f, left * 3));
    _fill->GetObject().transform.SetAnchors({0, 0}, {std::clamp(left / _skill->Duration(), 0.f, 1.f), 1});
    if (const int seconds = int(std::ceil(left)); std::exchange(_shownSeconds, seconds) != seconds)
        _time->SetText(Join(seconds, " s"));
}

}  // namespace game
