// The skill of one card of the deck, as it goes into a play.
#pragma once

#include "game/Game.h"

namespace game {

// What a skill does at its level. All effects that are set act together.
struct SkillStatus {
    float duration = 5;           // seconds of music
    float scoreMul = 0;           // points are raised by this share...
    std::string condition;        // "evaluation": for judgements as good as value1; "life_above": from that life on
    std::string value1;
    float lifeAdd = 0;            // life that it gives at once
    std::string evaluationBoost;  // the worst judgement that becomes Perfect
    std::string description;
};

struct SkillParameter {
    // What is shown when the skill is used.
    struct SkillCutInParameter {
        std::string Key;  // its own in the whole process
        std::string VoiceCueSheet;
        std::string ImageId;
    };

    std::string CardId;
    std::string Name;
    SkillCutInParameter CutIn;
    std::string SkillId;  // the group of its levels in the master tables
    int SkillLv = 1;
    int Rank = 0;
    SkillStatus Status;

    static std::string NextCutInKey();
};

}  // namespace game
