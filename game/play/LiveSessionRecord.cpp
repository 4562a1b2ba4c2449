#include "game/play/LiveSessionRecord.h"

#include "game/master/MasterUtility.h"

namespace game {

bool LiveSessionRecord::ChooseSong(const MasterSubSystem& master, const ClientMaster& assets,
                                   const MasterUtility& texts, std::string_view music, GameLevel level) {
    const auto song = master.musics.GetById(music);
    const auto row = master.musicLevels.GetByLevel(music, GameUtility::GetGameLevelName(level));
    if (!song || !row || !assets.AssetMusic.Get(music)) return false;
    musicId = song->id;
    gameLevel = level;
    musicName = texts.GetText(song->name);
    unitId = song->unit_id;
    unitName = texts.GetUnitName(unitId);
    lyrics = texts.GetText(song->lyrics);
    composition = texts.GetText(song->composition);
    arrangement = texts.GetText(song->arrangement);
    musicLevel = row->music_level;
    maxCombo = row->max_combo;
    FindStage(assets);
    return true;
}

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
