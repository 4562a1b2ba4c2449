// The server's settings, typed, and the words that its documents and requests use.
#pragma once

#include <map>

#include "game/master/CardEntities.h"

namespace game {

// A key that is missing or can't be read counts as 0 or empty.
class ConstantList : public MasterTable<ConstantEntity> {
  public:
    int DECK_COUNT = 0;
    int GIFT_RECEIVE_ALL_MAX = 0;
    std::string ITEM_ID_GOLD, ITEM_ID_LIVE_TICKET, ITEM_ID_PIECE_TICKET;
    int LEADER_EXP_BONUS_RATE = 0;
    int LIVE_TICKET_CONSUME_LIMIT_COUNT = 0;  // the most that one live may take
    int LIVE_TICKET_DAILY_RECOVERY_COUNT = 0;
    int LIVE_TICKET_DAILY_RECOVERY_MAX = 0;  // the cap shown beside the tickets
    int CONTINUE_ORB_COST = 0;
    std::string PLAYER_NAME_DEFAULT;
    int ENHANCE_CARD_BASE_GOLD = 0;  // for each point of experience
    int ENHANCE_SKILL_BASE_GOLD = 0;
    int LIMIT_BREAK_CARD_BASE_GOLD = 0;
    int COMBO1_THRESHOLD = 0, COMBO2_THRESHOLD = 0, COMBO3_THRESHOLD = 0;  // percent of the full combo
    int LIVE_TICKET_EXCHANGE_ORB_COST = 0;
    float CHARACTER_TOTAL_BONUS_MAX = 0;
    int LIVE_TICKET_EXCHANGE_MAX = 0;
    int FRIEND_MAX = 0;
    float HOME_BANNER_TIME = 0;  // seconds
    double TICKET_POINT_BONUS_RATE = 0;
    int MAX_RANKING = 0;              // the lowest rank that is shown as a number
    int CONVERT_OWNED_ORB_COUNT = 0;  // what a title, voice or episode becomes that the player has already

    // By rarity; -1 when there is none.
    int CONVERT_PIECE_TICKET_COUNT(int rarity) const { return Count(_pieceTicketCounts, rarity); }
    int CONVERT_PIECE_COUNT(int rarity) const { return Count(_pieceCounts, rarity); }

    static constexpr int SERVER_RESET_TIME_HOUR = 4;
    static constexpr int GIFTS_NUMBER_PER_PAGE = 20;
    static constexpr int GIFTS_NUMBER_MAX_PAGE = 10;
    static constexpr int HOME_SELECT_CARD_MAX = 4;

    using Word = std::string_view;
    static constexpr Word OBJECT_ORB = "orb", OBJECT_FREE_ORB = "freeOrb", OBJECT_PAID_ORB = "paidOrb";
    static constexpr Word OBJECT_CHARACTER_EXP = "characterExp", OBJECT_CARD = "card", OBJECT_CARD_EXP = "cardExp",
                          OBJECT_SKILL_EXP = "skillExp", OBJECT_PIECE = "piece", OBJECT_ITEM = "item",
                          OBJECT_TITLE = "title", OBJECT_STORY = "story", OBJECT_CHARACTER_VOICE = "characterVoice",
                          OBJECT_GROUP = "group";
    static constexpr Word MAINTENANCE_NORMAL = "normal", MAINTENANCE_CREATE_PLAYER = "createPlayer";
    static constexpr Word MISSION_NORMAL = "normal", MISSION_DAILY = "daily", MISSION_EVENT = "event";
    static constexpr Word CHARACTER_ORDER_NORMAL = "normal", CHARACTER_ORDER_MONTHLY = "monthly";
    static constexpr Word MISSION_TYPE_CLEAR_GROUP_MISSION = "clearGroupMission", MISSION_TYPE_SURVEY = "clientSurvey",
                          MISSION_TYPE_VIDEO_ADS = "clientVideoAds";
    static constexpr Word RANK_D = "D", RANK_C = "C", RANK_B = "B", RANK_A = "A", RANK_S = "S";
    static constexpr Word LEVEL_1 = "level_1", LEVEL_2 = "level_2", LEVEL_3 = "level_3", LEVEL_4 = "level_4";
    static constexpr Word ITEM_CURRENCY = "currency", ITEM_PIECE_TICKET = "pieceTicket", ITEM_CARD_EXP = "cardExp",
                          ITEM_SKILL_EXP = "skillExp", ITEM_GACHA_TICKET = "gachaTicket";
    static constexpr Word GACHA_RESET_NONE = "none", GACHA_RESET_DAILY = "daily", GACHA_RESET_WEEKLY = "weekly",
                          GACHA_RESET_MONTHLY = "monthly";
    static constexpr Word FRIEND_TYPE_FRIEND = "friend", FRIEND_TYPE_GUEST = "guest", FRIEND_TYPE_REQUEST = "request",
                          FRIEND_TYPE_APPROVAL = "approval";
    static constexpr Word EVENT_TYPE_TOTAL_SCORE_RANKING = "totalScoreRanking",
                          EVENT_TYPE_SCORE_CHALLENGE = "scoreChallenge",
                          EVENT_TYPE_ENHANCEMENT_WEEK = "enhancementWeek", EVENT_TYPE_REWARD_BOOST = "rewardBoost";
    static constexpr Word EVENT_POINT_BONUS_TYPE_CARD = "card", EVENT_POINT_BONUS_TYPE_CHARACTER = "character",
                          EVENT_POINT_BONUS_TYPE_CARD_TYPE = "cardType";
    static constexpr Word LOGIN_BONUS_TYPE_REPEAT = "Repeat", LOGIN_BONUS_TYPE_ONCE = "OnceTime";

  private:
    using Counts = std::map<std::string, int>;
    static int Count(const Counts& counts, int rarity);
    void Initialize() override;

    Counts _pieceTicketCounts, _pieceCounts;
};

}  // namespace game
