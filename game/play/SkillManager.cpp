/*
 * Draws the skills of the deck in turn and passes points and judgements through those at work.
 * AddSkill fills the deck and the pool of unused slots together; ActivateNextSkill empties the
 * pool and moves skills to the active list, from which Tick takes them.
 */
#include "game/play/SkillManager.h"

#include "engine/core/Chance.h"

namespace game {

// Both bounds are included, hence count - 1; the count must be at least 1.
int SkillManager::DrawAny(int count) { return std::uniform_int_distribution(0, count - 1)(RuleChance()); }

void SkillManager::AddSkill(const SkillParameter& parameter) {
    _pool.push_back(int(_skills.size()));
    _skills.push_back(std::make_unique<SkillEffect>(parameter, _life));
    _active.reserve(16);
}

void SkillManager::ActivateNextSkill(float seconds) {
    if (!IsActive || _skills.empty()) return;
    // Slot 0, the leader, is what remains once the pool is empty.
    int slot = 0;
    if (!_pool.empty()) {
        const auto drawn = _pool.begin() + Draw(int(_pool.size()));
        slot = *drawn;
        _pool.erase(drawn);
    }
    SkillEffect& skill = *_skills[slot];
    skill.Activate(seconds);
    _active.push_back(&skill);
    OnSkillActivated(skill, slot);
}

void SkillManager::Tick(float seconds) {
    for (SkillEffect* skill : _active) skill->Tick(seconds);
    std::erase_if(_active, [](SkillEffect* skill) { return !skill->IsActive(); });
}

float SkillManager::ModifyScore(float points, NoteJudgement judgement) const {
    // Each skill works on the result of the one before: shares of 0.2 and 0.1 make 1320 of 1000
    // points, not 1300.
    for (const SkillEffect* skill : _active) points = skill->ModifyScore(points, judgement);
    return points;
}

NoteJudgement SkillManager::ModifyJudgement(NoteJudgement judgement) const {
    for (const SkillEffect* skill : _active) judgement = skill->ModifyJudgement(judgement);
    return judgement;
}

}  // namespace game
