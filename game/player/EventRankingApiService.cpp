#include "game/player/EventRankingApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct Events_Ranking_Top : GetRequest {
    struct Response : BaseResponse {
        Rank rank;
        Records<RankingPlayer> rankingPlayers;
        FIELDS(Response, (BaseResponse), rank, rankingPlayers)
    };
    REQUEST(Events_Ranking_Top)
};

struct Events_Ranking_Me : GetRequest {
    struct Response : BaseResponse {
        Rank rank;
        FIELDS(Response, (BaseResponse), rank)
    };
    REQUEST(Events_Ranking_Me)
};

struct Events_Rankings_Me : GetRequest {
    struct Response : BaseResponse {
        std::vector<Rank> ranks;
        FIELDS(Response, (BaseResponse), ranks)
    };
    REQUEST(Events_Rankings_Me)
};

bool IsOver(const ErrorResponse& error) { return error.type == "OUT_OF_TERM"; }

}  // namespace

Task<bool> EventRankingApiService::GetTopRankingAsync(std::string eventId) {
    return Send(
        New<Events_Ranking_Top>("api/events/" + eventId + "/ranking/top"),
        [this](const Events_Ranking_Top::Response& answer) {
            MyRank = answer.rank;
            TopPlayers = answer.rankingPlayers;
        },
        IsOver);
}

Task<bool> EventRankingApiService::GetMyRankingAsync(std::string eventId) {
    return Send(
        New<Events_Ranking_Me>("api/events/" + eventId + "/ranking/me"),
        [this](const Events_Ranking_Me::Response& answer) { MyRank = answer.rank; }, IsOver);
}

Task<bool> EventRankingApiService::GetMyRankingsAsync() {
    return Send(New<Events_Rankings_Me>(),
                [this](const Events_Rankings_Me::Response& answer) { MyRanks = answer.ranks; });
}

}  // namespace game
