// What the game reports of the players' doings. Every value is text; numbers are written plainly.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/GameUtility.h"

namespace game {

struct AnalyticsEvent {
    std::string Name;
    std::vector<std::pair<std::string, std::string>> Parameters;  // in this order
};

struct LiveAnalyticsEvent : AnalyticsEvent {
    LiveAnalyticsEvent(std::string musicId, GameLevel level, int ticketCount, std::string name = "af_live")
        : AnalyticsEvent{std::move(name),
                         {{"music_id", std::move(musicId)},
                          {"music_level", LevelName(level)},
                          {"ticket_count", std::to_string(ticketCount)}}} {}

  private:
    static std::string LevelName(GameLevel level) {
        switch (level) {
            case GameLevel::Level_2: return "hard";
            case GameLevel::Level_3: return "expart";  // as the reports have always called it
            case GameLevel::Level_4: return "master";
            default: return "normal";
        }
    }
};

// A live of a score challenge.
struct ScevLiveAnalyticsEvent : LiveAnalyticsEvent {
    ScevLiveAnalyticsEvent(std::string musicId, GameLevel level, int ticketCount)
        : LiveAnalyticsEvent(std::move(musicId), level, ticketCount, "af_scevlive") {}
};

struct ChangeSceneAnalyticsEvent : AnalyticsEvent {
    ChangeSceneAnalyticsEvent(std::string from, std::string to)
        : AnalyticsEvent{"af_changescene", {{"from", std::move(from)}, {"to", std::move(to)}}} {}
};

struct MissionAnalyticsEvent : AnalyticsEvent {
    explicit MissionAnalyticsEvent(std::string missionId)
        : AnalyticsEvent{"af_mission", {{"mission_id", std::move(missionId)}}} {}
};

struct JumpHomeAnalyticsEvent : AnalyticsEvent {
    explicit JumpHomeAnalyticsEvent(std::string sceneId)
        : AnalyticsEvent{"af_jumphome", {{"scene_id", std::move(sceneId)}}} {}
};

struct UseGachaTicketAnalyticsEvent : AnalyticsEvent {
    UseGachaTicketAnalyticsEvent(std::string gachaId, int ticketCount, int gachaCount)
        : AnalyticsEvent{"af_usegachaticket",
                         {{"gacha_id", std::move(gachaId)},
                          {"ticket_count", std::to_string(ticketCount)},
                          {"gacha_count", std::to_string(gachaCount)}}} {}
};

struct GachaAnalyticsEvent : AnalyticsEvent {
    GachaAnalyticsEvent(std::string gachaId, int freeOrb, int paidOrb, int gachaCount)
        : AnalyticsEvent{"af_gacha",
                         {{"gacha_id", std::move(gachaId)},
                          {"free_orb", std::to_string(freeOrb)},
                          {"paid_orb", std::to_string(paidOrb)},
                          {"gacha_count", std::to_string(gachaCount)}}} {}
};

struct ExchangeTicketAnalyticsEvent : AnalyticsEvent {
    ExchangeTicketAnalyticsEvent(int rarity, int ticketCount, std::string pieceId, int pieceCount)
        : AnalyticsEvent{"af_exchangeticket",
                         {{"piece_ticket_rarity", rarity == GameUtility::GetRarityIndex(Rarity::SR) ? "SR" : "R"},
                          {"piece_ticket_count", std::to_string(ticketCount)},
                          {"piece_id", std::move(pieceId)},
                          {"piece_count", std::to_string(pieceCount)}}} {}
};

struct AppOpenedAnalyticsEvent : AnalyticsEvent {
    AppOpenedAnalyticsEvent() : AnalyticsEvent{"af_appopened", {}} {}
};

struct StoryAnalyticsEvent : AnalyticsEvent {
    explicit StoryAnalyticsEvent(std::string storyId)
        : AnalyticsEvent{"af_story", {{"story_id", std::move(storyId)}}} {}
};

struct LinkButtonAnalyticsEvent : AnalyticsEvent {
    LinkButtonAnalyticsEvent(std::string link, std::string channel)
        : AnalyticsEvent{"af_linkbutton", {{"link", std::move(link)}, {"channel", std::move(channel)}}} {}
};

struct TutorialAnalyticsEvent : AnalyticsEvent {
    TutorialAnalyticsEvent(int step, int gachaCount, bool highQuality, std::string favoriteCharacterId)
        : AnalyticsEvent{"af_tutorial",
                         {{"step", std::to_string(step)},
                          {"gacha_count", std::to_string(gachaCount)},
                          {"graphic_quality", highQuality ? "H" : "L"},
                          {"favorite_character_id", std::move(favoriteCharacterId)}}} {}
};

struct BuyContinueAnalyticsEvent : AnalyticsEvent {
    BuyContinueAnalyticsEvent(uint64_t freeOrb, uint64_t paidOrb)
        : AnalyticsEvent{"af_buycontinue",
                         {{"free_orb", std::to_string(freeOrb)}, {"paid_orb", std::to_string(paidOrb)}}} {}
};

struct BuyTicketAnalyticsEvent : AnalyticsEvent {
    BuyTicketAnalyticsEvent(int ticketCount, int freeOrb, int paidOrb)
        : AnalyticsEvent{"af_buyticket",
                         {{"ticket_count", std::to_string(ticketCount)},
                          {"free_orb", std::to_string(freeOrb)},
                          {"paid_orb", std::to_string(paidOrb)}}} {}
};

}  // namespace game
