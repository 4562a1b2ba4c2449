#include "game/play/LiveSessionRecord.h"

#include "game/master/MasterUtility.h"

namespace game {

void LiveSessionRecord::FindStage(const ClientMaster& assets) {
    stageAddress.clear();
    if (const auto song = assets.AssetMusic.Get(musicId))
        stageAddress = std::array{song->level_1, song->level_2, song->level_3, song->level_4}.at(size_t(gameLevel));
}

void LiveSessionRecord::AddCardSkill(const MasterSubSystem& master, const ClientMaster& assets,
                                     const MasterUtility& texts, const std::string& cardId, int skillLevel, int rank) {
    SkillParameter skill;
    if (skill.Setup(master, assets, texts, cardId, skillLevel, rank, isTutorial)) skills.push_back(std::move(skill));
}

}  // namespace game
