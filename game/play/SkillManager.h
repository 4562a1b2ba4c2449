// The skills of the deck in one play: every card uses its own once, in any order; then the leader goes on.
#pragma once

#include "game/play/SkillEffect.h"

namespace game {

class SkillManager {
  public:
    explicit SkillManager(LifeGauge& gauge) : _life(gauge) {}

    bool IsActive = true;  // off: nobody uses a skill
    // The skill and the place of its card in the deck.
    Event<SkillEffect&, int> OnSkillActivated;
    // Picks one of so many cards, from 0.
    std::function<int(int count)> Draw = DrawAny;

    // The first one is the leader's.
    void AddSkill(const SkillParameter& parameter);
    void ActivateNextSkill(float seconds);
    // Ends the skills whose time is over.
    void Tick(float seconds);
    // Those at work, the latest last.
    const std::vector<SkillEffect*>& Active() const { return _active; }

    float ModifyScore(float points, NoteJudgement judgement) const;
    NoteJudgement ModifyJudgement(NoteJudgement judgement) const;

  private:
    static int DrawAny(int count);

    LifeGauge& _life;
    std::vector<std::unique_ptr<SkillEffect>> _skills;  // in deck order
    std::vector<int> _pool;                             // slots of those not used yet
    std::vector<SkillEffect*> _active;  // in order of activation; the leader may stand here twice and counts twice
};

}  // namespace game
