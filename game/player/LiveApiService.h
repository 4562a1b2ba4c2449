// A live as the server sees it: opened with a start, closed by its finish or by giving up. What the result
// screens compare, before and after, is kept here until the next finish.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

struct LiveSessionRecord;

struct GameFinishResponse : ResultSet {
    struct Member {
        std::string cardId;
        int exp = 0;
        FIELDS(Member, (), cardId, exp)
    };
    struct Experience {
        int leaderExp = 0, memberExp = 0;
        std::vector<Member> members;
        FIELDS(Experience, (), leaderExp, memberExp, members)
    };
    struct Result {
        int consumedLiveTicket = 0;
        Experience experience;
        RecordPtr<Supporter> supporter, nextSupporter;
        FIELDS(Result, (), consumedLiveTicket, experience, supporter, nextSupporter)
    };
    struct EventGainedObjects {
        std::string eventId;
        std::vector<GainedObject> gainedObjects;
        FIELDS(EventGainedObjects, (), eventId, gainedObjects)
    };

    RecordPtr<Music> music, unlockedMusic;  // the difficulty played, and one that it has opened
    RecordPtr<TotalScoreRanking> totalScoreRanking;
    RecordPtr<ScoreChallengeMusic> scoreChallengeMusic;
    Records<MusicMission> musicMissions;
    std::vector<GainedObject> musicMissionGainedObjects;
    std::optional<EventGainedObjects> eventGainedObjects;
    Result result;
    FIELDS(GameFinishResponse, (ResultSet), music, unlockedMusic, totalScoreRanking, scoreChallengeMusic, musicMissions,
           musicMissionGainedObjects, eventGainedObjects, result)
};

class LiveApiService : public FeatureService {
  public:
    uint64_t PlayId = 0;  // of the live in progress; a retry gets a new one

    // The last finish, and what was there before it.
    std::shared_ptr<const GameFinishResponse> LastFinishResponse = std::make_shared<GameFinishResponse>();
    Records<Card> CardsBeforeFinish;
    Supporter FinishSupporter;  // an empty one: the live had none
    bool IsNewHighScore = false;
    int PreviousHighScore = 0, PreviousMaxCombo = 0;
    std::string PreviousBestRank;  // empty: never cleared

    Task<bool> StartLiveAsync(std::string musicLevelId, int ticketCount, int deckNo);
    // Pays in orbs for going on after a failure. False without a word when the player can't.
    Task<bool> ContinueAsync(int playTime);
    Task<bool> RetryAsync();
    Task<bool> RetireAsync();
    // From now on it isn't lost any more when the game ends.
    void KeepClearedLive();
    Task<bool> FinishLiveAsync();
    // The same for a live whose game ended before its server had answered.
    Task<> FinishInterruptedLiveAsync();

    // Makes the event's rewards those that the popups show.
    void ApplyEventGainedObjects();

  private:
    void KeepPrevious(const Music& music);
    HandleError ReturnToTitleWhenOver();

    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _utility;
    Inject<LiveSessionRecord> _session;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
