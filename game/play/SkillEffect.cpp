#include "game/play/SkillEffect.h"

#include <charconv>

namespace game {

namespace {

NoteJudgement ReadJudgement(std::string_view name, NoteJudgement otherwise) {
    if (name == "perfect") return NoteJudgement::Perfect;
    if (name == "great") return NoteJudgement::Great;
    if (name == "good") return NoteJudgement::Good;
    if (name == "bad") return NoteJudgement::Bad;
    if (name == "miss") return NoteJudgement::Miss;
    return otherwise;
}

int ReadLife(const std::string& text) {
    int life = -1;
    const auto end = text.data() + text.size();
    return std::from_chars(text.data(), end, life).ptr == end ? life : -1;
}

}  // namespace

SkillEffect::SkillEffect(const SkillParameter& skill, LifeGauge& gauge) : parameter(skill), life(gauge) {
    if (!parameter.Status) return;
    const SkillStatusEntity& status = *parameter.Status;
    duration = status.duration;
    if (status.score_mul > 0) {
        type = SkillEffectType::ScoreUp;
        scoreMul = status.score_mul;
        if (status.condition == "evaluation") {
            condition = Condition::Evaluation;
            threshold = int(ReadJudgement(status.value1, NoteJudgement::Miss));
        } else if (status.condition == "life_above") {
            condition = Condition::LifeAbove;
            threshold = ReadLife(status.value1);
        }
    }
    if (status.life_add > 0) {
        type = SkillEffectType::LifeUp;
        lifeAdd = int(status.life_add);
    }
    if (!status.evaluation_boost.empty()) {
        type = SkillEffectType::EvaluationBoost;
        boostLevel = ReadJudgement(status.evaluation_boost, NoteJudgement::Perfect);
    }
}

void SkillEffect::Activate(float seconds) {
    if (IsActive()) return;
    RemainingSeconds = duration;
    endSeconds = duration + seconds;
    life.Recover(lifeAdd);
}

float SkillEffect::ModifyScore(float points, NoteJudgement judgement) const {
    if (condition == Condition::Evaluation && int(judgement) > threshold) return points;
    if (condition == Condition::LifeAbove && life.Life < threshold) return points;
    const float bonus = scoreMul * points;
    return bonus + points;
}

NoteJudgement SkillEffect::ModifyJudgement(NoteJudgement judgement) const {
    return judgement <= boostLevel ? NoteJudgement::Perfect : judgement;
}

}  // namespace game
