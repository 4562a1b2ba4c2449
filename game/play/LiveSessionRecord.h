// One live, from the choice of the song to its result: the menus fill in what is played and with whom, the
// play adds how it went.
#pragma once

#include "game/GameUtility.h"
#include "game/SceneId.h"
#include "game/play/SkillParameter.h"

namespace game {

struct LiveSessionRecord {
    // ---- What is played
    SceneId returnScene;  // the screen to go back to; none for the title
    std::string musicId, musicName, unitId, unitName;
    std::string lyrics, composition, arrangement;
    int musicLevel = 0;  // the difficulty's number as the player sees it
    GameLevel gameLevel = GameLevel::Level_1;
    std::string stageAddress;
    int highScore = 0;
    int maxCombo = 0;  // what a full combo would be
    bool isTutorial = false;
    bool IsOptionPreview = false;  // the timing calibration, not a live

    // The song at this level, with all that the play tells about it. False, with nothing changed, when there is no such
    // song.
    bool ChooseSong(const MasterSubSystem& master, const ClientMaster& assets, const MasterUtility& texts,
                    std::string_view music, GameLevel level);
    // Names the stage of the song at its level; none for an unknown song.
    void FindStage(const ClientMaster& assets);

    // ---- With whom
    int deckNo = 0;
    std::vector<SkillParameter> skills;  // the leader's first
    int deckBasePower = 0;               // the cards alone
    int deckPower = 0;                   // with every bonus: what the score is made of
    int deckBonusPower = 0;              // with the characters' bonus, without the event's
    int songBonusRate = 0;               // thousandths
    int missionBonusRate = 0;            // thousandths
    int ticketCount = 0;
    double ticketPointBonusRate = 0;

    // A card whose rows are missing has no skill in the play.
    void AddCardSkill(const MasterSubSystem& master, const ClientMaster& assets, const MasterUtility& texts,
                      const std::string& cardId, int skillLevel, int rank);

    // ---- How it went
    int score = 0, baseScore = 0;
    int musicBonusScore = 0, missionBonusScore = 0;  // shares of the score
    GameRank rank = GameRank::D;
    int playMaxCombo = 0;
    int perfectCount = 0, greatCount = 0, goodCount = 0, badCount = 0, missCount = 0;
    int continueCount = 0;
    int playTime = 0;  // milliseconds
    std::vector<int> gameStates;

    bool IsFullCombo() const { return missCount == 0 && badCount == 0 && goodCount == 0; }
    bool IsAllPerfect() const { return IsFullCombo() && greatCount == 0; }
};

}  // namespace game
