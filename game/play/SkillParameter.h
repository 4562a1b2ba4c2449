// The skill of one card of the deck, as it goes into a play.
#pragma once

#include "game/master/CardEntities.h"

namespace game {

class ClientMaster;
class MasterSubSystem;
class MasterUtility;

struct SkillParameter {
    // What is shown when the skill is used.
    struct SkillCutInParameter {
        std::string Key;  // its own in the whole process
        std::string VoiceId, VoiceCueSheet;
        std::string ImageId;
    };

    std::string CardId;
    std::string Name, Description;
    SkillCutInParameter CutIn;
    int SkillLv = 1;
    int Rank = 0;
    RowPtr<SkillStatusEntity> Status;  // what it does at its level; none: nothing

    // False when the tables don't know the card or its artist. `cardOnly` takes no skill along.
    bool Setup(const MasterSubSystem& master, const ClientMaster& assets, const MasterUtility& texts,
               const std::string& cardId, int skillLevel, int rank, bool cardOnly);
};

}  // namespace game
