// How players stand in events.
#pragma once

#include "game/master/MasterSubSystem.h"
#include "game/player/FeatureService.h"
#include "game/player/PlayerRecords.h"

namespace game {

struct Rank {
    int64_t id = 0;
    std::string eventId;
    int rank = 0;  // 0: none yet
    uint64_t score = 0;
    FIELDS(Rank, (), id, eventId, rank, score)
};

struct RankingPlayer {
    int64_t id = 0;
    std::string name;
    int rank = 0;
    uint64_t score = 0;
    std::string cardId1, cardId2, cardId3, cardId4;
    int cardRank1 = 0, cardRank2 = 0, cardRank3 = 0, cardRank4 = 0;
    std::string titleId1, titleId2, titleId3;
    std::string friendType, updatedAt;
    FIELDS(RankingPlayer, (), id, name, rank, score, cardId1, cardRank1, cardId2, cardRank2, cardId3, cardRank3,
           cardId4, cardRank4, titleId1, titleId2, titleId3, friendType, updatedAt)
};

class EventRankingApiService : public FeatureService {
  public:
    Rank MyRank;                // in the event asked for last
    std::vector<Rank> MyRanks;  // in all events
    Records<RankingPlayer> TopPlayers;

    // 0: none yet, or too far behind to be counted.
    int GetMyPlace() const { return MyRank.rank > _master->constants.MAX_RANKING ? 0 : MyRank.rank; }

    // False without a word when the event is over.
    Task<bool> GetTopRankingAsync(std::string eventId);
    Task<bool> GetMyRankingAsync(std::string eventId);
    Task<bool> GetMyRankingsAsync();

  private:
    Inject<MasterSubSystem> _master;
};

}  // namespace game
