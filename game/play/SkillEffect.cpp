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
    const SkillStatus& status = parameter.Status;
    if (status.scoreMul > 0) {
        type = SkillEffectType::ScoreUp;
        if (status.condition == "evaluation") {
            condition = Condition::Evaluation;
            threshold = int(ReadJudgement(status.value1, NoteJudgement::Miss));
        } else if (status.condition == "life_above") {
            condition = Condition::LifeAbove;
            threshold = ReadLife(status.value1);
        }
    }
    if (status.lifeAdd > 0) type = SkillEffectType::LifeUp;
    if (!status.evaluationBoost.empty()) {
        type = SkillEffectType::EvaluationBoost;
        boostLevel = ReadJudgement(status.evaluationBoost, NoteJudgement::Perfect);
    }
}

void SkillEffect::Activate(float seconds) {
    if (IsActive()) return;
    RemainingSeconds = Duration();
    endSeconds = Duration() + seconds;
    if (parameter.Status.lifeAdd > 0) life.Recover(int(parameter.Status.lifeAdd));
}

float SkillEffect::ModifyScore(float points, NoteJudgement judgement) const {
    if (parameter.Status.scoreMul <= 0) return points;
    if (condition == Condition::Evaluation && int(judgement) > threshold) return points;
    if (condition == Condition::LifeAbove && life.Life < threshold) return points;
    const float bonus = parameter.Status.scoreMul * points;
    return bonus + points;
}

NoteJudgement SkillEffect::ModifyJudgement(NoteJudgement judgement) const {
    return judgement <= boostLevel ? NoteJudgement::Perfect : judgement;
}

}  // namespace game
