// The events that are on, and what cards and songs earn in them. There are two kinds with bonuses: in a total score
// ranking cards bring more event points, in a score challenge cards of the right units raise the score.
//
// Rates are in tenths of a percent. Where events are asked for, the first one that pays counts.
#pragma once

#include "engine/core/Container.h"
#include "game/SceneId.h"
#include "game/master/MasterSubSystem.h"

namespace game {

class EventBonusService {
  public:
    using Events = Rows<EventEntity>;

    Events GetCurrentEvents() const { return _master->events.GetByNowTime(); }
    // The first one of this type; none while there is none.
    RowPtr<EventEntity> FindCurrentEvent(std::string_view type) const;
    bool IsScoreChallengeRunning() const { return bool(FindCurrentEvent(ConstantList::EVENT_TYPE_SCORE_CHALLENGE)); }
    bool IsTotalScoreRankingRunning() const {
        return bool(FindCurrentEvent(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING));
    }

    // ---- Event points that a card at a rank adds
    int GetCardEventPointBonusRate(std::string_view cardId, int rank, std::string_view eventId) const;
    int GetCardEventPointBonusRateInEvents(std::string_view cardId, int rank, const Events& events) const;
    double GetCardEventPointBonusRatio(std::string_view cardId, int rank, std::string_view eventId) const {
        return GetCardEventPointBonusRate(cardId, rank, eventId) / 1000.0;
    }
    double GetTicketPointBonusRate(int ticketCount) const;  // a share: 0.5 is half as many again

    // ---- Score that a card adds, whatever song of the event is played
    int GetCardSongBonusRateForEvent(std::string_view cardId, std::string_view eventId) const;
    int GetCardSongBonusRate(std::string_view cardId, const Events& events) const;

    // ---- Songs
    // Without a song the first one of the events.
    int GetMusicSongBonusRate(const Events& events, std::string_view musicId) const;
    std::vector<std::string> GetSongBonusUnitIds(const Events& events, std::string_view musicId) const;
    bool IsScoreChallengeMusic(std::string_view musicId, const Events& events) const;
    bool IsTotalScoreRankingMusic(std::string_view musicId, const Events& events) const;

    // ---- Where banners lead
    // Takes the banner's relation id along.
    static bool IsRelationIdScene(const SceneId& scene) { return scene == "M50_12"; }

  private:
    Rows<ScoreChallengeMusicEntity> FindChallengeSongs(const Events& events, std::string_view musicId) const;

    Inject<MasterSubSystem> _master;
};

}  // namespace game
