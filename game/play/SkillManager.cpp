#include "game/play/SkillManager.h"

#include "engine/core/Chance.h"

namespace game {

int SkillManager::DrawAny(int count) { return std::uniform_int_distribution(0, count - 1)(Chance()); }

void SkillManager::AddSkill(const SkillParameter& parameter) {
    pool.push_back(int(skills.size()));
    skills.push_back(std::make_unique<SkillEffect>(parameter, life));
    active.reserve(16);
}

void SkillManager::ActivateNextSkill(float seconds) {
    if (!IsActive || skills.empty()) return;
    int slot = 0;
    if (!pool.empty()) {
        const auto drawn = pool.begin() + Draw(int(pool.size()));
        slot = *drawn;
        pool.erase(drawn);
    }
    SkillEffect& skill = *skills[slot];
    skill.Activate(seconds);
    active.push_back(&skill);
    OnSkillActivated(skill, slot);
}

void SkillManager::Tick(float seconds) {
    for (SkillEffect* skill : active) skill->Tick(seconds);
    std::erase_if(active, [](SkillEffect* skill) { return !skill->IsActive(); });
}

float SkillManager::ModifyScore(float points, NoteJudgement judgement) const {
    for (const SkillEffect* skill : active) points = skill->ModifyScore(points, judgement);
    return points;
}

NoteJudgement SkillManager::ModifyJudgement(NoteJudgement judgement) const {
    for (const SkillEffect* skill : active) judgement = skill->ModifyJudgement(judgement);
    return judgement;
}

}  // namespace game
