// A skill at work: from its activation until its time in the music is over.
#pragma once

#include "engine/core/Event.h"
#include "game/play/LifeGauge.h"
#include "game/play/NoteJudgement.h"
#include "game/play/SkillParameter.h"

namespace game {

enum class SkillEffectType { None, ScoreUp, LifeUp, EvaluationBoost };

class SkillEffect {
  public:
    SkillEffect(const SkillParameter& parameter, LifeGauge& life);

    const SkillParameter& Parameter() const { return _parameter; }
    SkillEffectType EffectType() const { return _type; }  // the last one when it has several
    float Duration() const { return _duration; }          // seconds of music
    Observable<float> RemainingSeconds;
    bool IsActive() const { return RemainingSeconds > 0; }

    // Does nothing while it is active. The seconds are those of the music.
    void Activate(float seconds);
    void Tick(float seconds) { RemainingSeconds = _endSeconds - seconds; }

    float ModifyScore(float points, NoteJudgement judgement) const;
    NoteJudgement ModifyJudgement(NoteJudgement judgement) const;

  private:
    enum class Condition { None, Evaluation, LifeAbove };

    SkillParameter _parameter;
    LifeGauge& _life;
    SkillEffectType _type = SkillEffectType::None;
    float _duration = 5;
    float _scoreMul = 0;  // the share by which points are raised
    int _lifeAdd = 0;     // once, when it is activated
    Condition _condition = Condition::None;
    int _threshold = -1;                                 // the worst judgement, or the lowest life
    NoteJudgement _boostLevel = NoteJudgement::Perfect;  // the worst that becomes Perfect
    float _endSeconds = 0;
};

}  // namespace game
