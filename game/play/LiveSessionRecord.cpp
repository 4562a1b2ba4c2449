#include "game/play/LiveSessionRecord.h"

namespace game {

void LiveSessionRecord::AddCardSkill(const MasterSubSystem& master, const ClientMaster& assets,
                                     const MasterUtility& texts, const std::string& cardId, int skillLevel, int rank) {
    SkillParameter skill;
    if (skill.Setup(master, assets, texts, cardId, skillLevel, rank, isTutorial)) skills.push_back(std::move(skill));
}

}  // namespace game
