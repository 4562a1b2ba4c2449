/*
 * Reads from a skill's status what it does, and then changes points and judgements accordingly.
 * The constructor settles type, condition and strength once; Activate starts the time and gives
 * the life. The Modify methods don't ask whether the skill is active: SkillManager calls them for
 * those on its active list.
 */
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
    // The whole text must be a number: "500" gives 500, "500x" gives -1. As the lowest life, -1
    // shuts out no life from 0 upwards.
    return std::from_chars(text.data(), end, life).ptr == end ? life : -1;
}

}  // namespace

SkillEffect::SkillEffect(const SkillParameter& skill, LifeGauge& gauge) : _parameter(skill), _life(gauge) {
    // Without a status the defaults stay, which leave points, judgements and life unchanged.
    if (!_parameter.Status) return;
    const SkillStatusEntity& status = *_parameter.Status;
    _duration = status.duration;
    if (status.score_mul > 0) {
        _type = SkillEffectType::ScoreUp;
        _scoreMul = status.score_mul;
        if (status.condition == "evaluation") {
            _condition = Condition::Evaluation;
            // An unknown name counts as Miss, the worst, so that the condition keeps no judgement
            // out.
            _threshold = int(ReadJudgement(status.value1, NoteJudgement::Miss));
        } else if (status.condition == "life_above") {
            _condition = Condition::LifeAbove;
            _threshold = ReadLife(status.value1);
        }
    }
    if (status.life_add > 0) {
        _type = SkillEffectType::LifeUp;
        _lifeAdd = int(status.life_add);
    }
    if (!status.evaluation_boost.empty()) {
        _type = SkillEffectType::EvaluationBoost;
        _boostLevel = ReadJudgement(status.evaluation_boost, NoteJudgement::Perfect);
    }
}

void SkillEffect::Activate(float seconds) {
    if (IsActive()) return;
    RemainingSeconds = _duration;
    // The end is fixed in music time and Tick takes the difference, so the skill doesn't run out
    // while the music stands still.
    _endSeconds = _duration + seconds;
    _life.Recover(_lifeAdd);
}

float SkillEffect::ModifyScore(float points, NoteJudgement judgement) const {
    // Worse judgements have greater numbers: with Good as the threshold, Bad gets no bonus.
    if (_condition == Condition::Evaluation && int(judgement) > _threshold) return points;
    if (_condition == Condition::LifeAbove && _life.Life < _threshold) return points;
    // A share of 0.3 makes 1300 of 1000 points.
    const float bonus = _scoreMul * points;
    return bonus + points;
}

NoteJudgement SkillEffect::ModifyJudgement(NoteJudgement judgement) const {
    // With a level of Great, Great becomes Perfect while Good stays Good.
    return judgement <= _boostLevel ? NoteJudgement::Perfect : judgement;
}

}  // namespace game
