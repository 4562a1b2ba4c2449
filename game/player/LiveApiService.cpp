/*
 * Opens a live on the server, pays for going on, restarts it or gives it up, and closes it with a
 * report of the play. A start stores the PlayId that the later calls send, a retry replaces it,
 * and retiring or finishing sets it to 0. The figures come from the shared LiveSessionRecord,
 * which must still hold the play when a report is built. A cleared live's report is also kept in
 * the player prefs, from where FinishInterruptedLiveAsync can send it after the game was closed
 * early.
 */
#include "game/player/LiveApiService.h"

#include "game/AppLog.h"
#include "game/PlayerPrefsKeys.h"
#include "game/play/LiveSessionRecord.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

namespace {

struct Game_Play : PostRequest {
    struct Param {
        std::string musicLevelId;
        // The count before the spending and the count after it, not the number spent.
        BaseCount<uint32_t> liveTicket;
        int deckNo = 0;
        uint64_t supporterId = 0;
        std::optional<std::string> supportCardId;
        FIELDS(Param, (), musicLevelId, liveTicket, deckNo, supporterId, supportCardId)
    } Parameters;
    struct Response : BaseResponse {
        RecordPtr<Supporter> supporter;
        // With 0 the answer isn't complete, because no later call could name the live.
        uint64_t playId = 0;
        FIELDS(Response, (BaseResponse), supporter, playId)
    };
    REQUEST(Game_Play)
    bool IsComplete() const override { return ResponseData->playId != 0; }
};

struct Game_Continue : PostRequest {
    struct Param {
        uint64_t playId = 0;
        BaseCount<uint64_t> freeOrb, paidOrb;
        int playTimes = 0;  // milliseconds, as everywhere here
        FIELDS(Param, (), playId, freeOrb, paidOrb, playTimes)
    } Parameters;
    struct Response : BaseResponse {
        RecordPtr<Properties> properties;
        FIELDS(Response, (BaseResponse), properties)
    };
    REQUEST(Game_Continue)
};

struct BonusScore {
    int musicBonusScore = 0, missionBonusScore = 0;
    FIELDS(BonusScore, (), musicBonusScore, missionBonusScore)
};

struct Judgment {
    int perfectCount = 0, greatCount = 0, goodCount = 0, badCount = 0, missCount = 0;
    FIELDS(Judgment, (), perfectCount, greatCount, goodCount, badCount, missCount)
};

// How a live went, whatever its end.
struct PlayReport {
    uint64_t playId = 0;
    int score = 0;
    int combo = 0;  // the best one
    BonusScore bonusScore;
    Judgment judgment;
    int playTimes = 0;
    FIELDS(PlayReport, (), playId, score, combo, bonusScore, judgment, playTimes)
};

// Fills PlayReport and its nested structs by position, so the order here must follow the order of
// their fields. Two swapped ints would still compile.
PlayReport Report(uint64_t playId, const LiveSessionRecord& live) {
    return {playId,
            live.score,
            live.playMaxCombo,
            {live.musicBonusScore, live.missionBonusScore},
            {live.perfectCount, live.greatCount, live.goodCount, live.badCount, live.missCount},
            live.playTime};
}

struct Game_Retry : PostRequest {
    // Sent under the old playId; the answer brings the one for the next try.
    PlayReport Parameters;
    struct Response : BaseResponse {
        uint64_t playId = 0;
        FIELDS(Response, (BaseResponse), playId)
    };
    REQUEST(Game_Retry)
    bool IsComplete() const override { return ResponseData->playId != 0; }
};

struct Game_Retire : PostRequest {
    PlayReport Parameters;
    REQUEST(Game_Retire)
};

struct Game_Finish : PostRequest {
    // Posted as JSON and kept in the prefs in the same form, so ReadJson has to be able to restore
    // what WriteJson made of it.
    struct Param : PlayReport {
        std::string rank;  // "S" to "D"
        bool isFullCombo = false, isPerfect = false;
        int continueCount = 0;
        std::vector<std::string> musicMissionTypes;  // achieved
        std::vector<int> gameStates;
        FIELDS(Param, (PlayReport), rank, isFullCombo, isPerfect, continueCount, musicMissionTypes, gameStates)
    } Parameters;
    using Response = GameFinishResponse;
    // The success handler dereferences music, so an answer without it must not pass as complete.
    REQUEST(Game_Finish)
    bool IsComplete() const override { return ResponseData->music != nullptr; }
};

// There is one slot: a new report overwrites the last, and an empty string means that none is
// kept.
void KeepReport(std::string report) {
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::INGAME_REPORT, std::move(report), true);
}

// What the play wrote down, and with how much help it was played.
std::vector<int> ReportedStates(const LiveSessionRecord& live) {
    // A copy, because the report may be built twice for one play, by KeepClearedLive and by
    // FinishLiveAsync. Appending to the session itself would add the six numbers twice.
    std::vector<int> states = live.gameStates;
    // The ticket's rate goes out in percent with any remainder cut off: 0.5 becomes 50.
    states.insert(states.end(), {live.ticketCount, int(live.ticketPointBonusRate * 100), live.deckBasePower,
                                 live.deckBonusPower, live.songBonusRate, live.missionBonusRate});
    return states;
}

// The combo thresholds have to be those of this live's song and level before GetComboRank is asked
// further down, or the combo would be measured against another song.
Game_Finish::Param FinalReport(uint64_t playId, const LiveSessionRecord& live, MasterUtility& utility) {
    // Screens ask for those of other songs meanwhile.
    utility.BuildComboThresholds(live.musicId, GameUtility::GetGameLevelIndex(live.gameLevel));
    // The braces fill the PlayReport base; the fields of Param itself start at their defaults and
    // are set one by one below.
    Game_Finish::Param report{Report(playId, live)};
    report.rank = GameUtility::GetGameRankName(live.rank);
    report.isFullCombo = live.IsFullCombo();
    report.isPerfect = live.IsAllPerfect();
    report.continueCount = live.continueCount;
    report.musicMissionTypes = MasterUtility::BuildMusicMissionTypes(GameUtility::GetGameRankIndex(live.rank),
                                                                     utility.GetComboRank(live.playMaxCombo));
    report.gameStates = ReportedStates(live);
    return report;
}

}  // namespace

Task<bool> LiveApiService::StartLiveAsync(std::string musicLevelId, int ticketCount, int deckNo) {
    auto request = New<Game_Play>();
    uint32_t owned = _player->GetLiveTicketCount();
    // The min keeps the unsigned subtraction from wrapping. With 3 tickets owned, using 2 gives
    // {3, 1}, and asking for 5 gives {3, 0}.
    request->Parameters = {.musicLevelId = std::move(musicLevelId),
                           .liveTicket = {owned, owned - std::min(owned, uint32_t(ticketCount))},
                           .deckNo = deckNo};
    // Without a supporter the id stays 0 and the card is left unset.
    if (auto supporter = _player->PlayerState.Get()->currentSupporter) {
        request->Parameters.supporterId = supporter->id;
        request->Parameters.supportCardId = supporter->supportCardId;
    }
    return Send(
        request,
        [this, deckNo](const Game_Play::Response& answer) {
            PlayId = answer.playId;
            _player->SetCurrentSupporter(answer.supporter);  // the server may have chosen another
            _player->SetLastPlayedDeck(deckNo);
            _player->NotifyChanged();
        },
        Explain({{"GAME_MAINTENANCE", "D01_05_08"}}));
}

Task<bool> LiveApiService::ContinueAsync(int playTime) {
    uint64_t cost = uint64_t(_master->constants.CONTINUE_ORB_COST);
    // Paid comes first in this pair, while the request below takes free first.
    auto [paid, free] = _player->GetOrbCounts();
    if (paid + free < cost) return Done(false);
    // Free orbs are used up before paid ones. With a cost of 50, 30 free and 100 paid, fromFree is
    // 30 and fromPaid 20, so the request says free 30 to 0 and paid 100 to 80. The check above
    // makes sure that fromPaid is never more than paid.
    uint64_t fromFree = std::min(cost, free), fromPaid = cost - fromFree;

    auto request = New<Game_Continue>();
    request->Parameters = {PlayId, {free, free - fromFree}, {paid, paid - fromPaid}, playTime};
    return Send(
        request,
        [=, this](const Game_Continue::Response& answer) {
            _player->SetProperties(answer.properties);
            _player->NotifyChanged();
            // Uses the split worked out before the request, since the player's orb counts have
            // just been replaced.
            _analytics->SendEvent(BuyContinueAnalyticsEvent(fromFree, fromPaid));
        },
        ReturnToTitleWhenOver());
}

// Success changes nothing but PlayId. The supporter stays for the next try, unlike after retiring
// or finishing.
Task<bool> LiveApiService::RetryAsync() {
    auto request = New<Game_Retry>();
    request->Parameters = Report(PlayId, *_session);
    return Send(
        request, [this](const Game_Retry::Response& answer) { PlayId = answer.playId; }, ReturnToTitleWhenOver());
}

Task<bool> LiveApiService::RetireAsync() {
    auto request = New<Game_Retire>();
    request->Parameters = Report(PlayId, *_session);
    return Send(
        request,
        [this](const BaseResponse&) {
            // With 0 KeepClearedLive does nothing, so no report is stored for a live that is
            // closed.
            PlayId = 0;
            _player->SetCurrentSupporter(nullptr);
            _player->NotifyChanged();
        },
        ReturnToTitleWhenOver());
}

// Stores the report without sending it, and must run while PlayId and the session still belong to
// the cleared play.
void LiveApiService::KeepClearedLive() {
    if (PlayId != 0) KeepReport(WriteJson(FinalReport(PlayId, *_session, *_utility)));
}

Task<bool> LiveApiService::FinishLiveAsync() {
    auto request = New<Game_Finish>();
    request->Parameters = FinalReport(PlayId, *_session, *_utility);
    // Kept before the request goes out: if the game ends while the answer is on its way, the
    // report is still there to be sent again.
    KeepReport(WriteJson(request->Parameters));

    return Send(
        request,
        [this, request](const GameFinishResponse& answer) {
            PlayId = 0;
            KeepReport("");
            // Has to come before the changes to the player data below, as it reads the old record,
            // cards and supporter from there.
            KeepPrevious(*answer.music);
            // Shares the request's own answer object, which is why the handler captures the
            // request.
            LastFinishResponse = request->ResponseData;

            // The popups get the music missions' rewards first; ApplyEventGainedObjects can put
            // the event's in their place.
            _player->SetGainedObjects(answer.musicMissionGainedObjects);
            _player->MergeResult(answer);
            _player->PutRecord(&PlayerResponse::music, answer.music);
            _player->PutRecord(&PlayerResponse::music, answer.unlockedMusic);
            _player->PutRecord(&PlayerResponse::totalScoreRankings, answer.totalScoreRanking);
            _player->PutRecord(&PlayerResponse::scoreChallengeMusic, answer.scoreChallengeMusic);
            _player->SetCurrentSupporter(nullptr);  // lends a card for one live only
            _player->NotifyChanged();
        },
        [this, closed = ReturnToTitleWhenOver()](const ErrorResponse& error) {
            if (!closed(error)) {
                // Refused for good, but the play isn't lost yet: its result screen asks what to do.
                const auto row = _master->errorCodes.GetById(error.type);
                // PlayId and the kept report stay, so the same finish can be sent once more. An
                // error type without a master row gives false, like a retryable one.
                return row && !row->retryable;
            }
            // The report goes together with the id; left behind, it would be sent again by
            // FinishInterruptedLiveAsync.
            PlayId = 0;
            KeepReport("");
            return true;
        });
}

// Uses neither PlayId nor the session, which a restarted game no longer has: all that the request
// needs is in the kept JSON.
Task<> LiveApiService::FinishInterruptedLiveAsync() {
    const std::string report = PlayerPrefsKeys::GetString(PlayerPrefsKeys::INGAME_REPORT);
    if (report.empty()) co_return;
    auto request = New<Game_Finish>();
    try {
        request->Parameters = ReadJson<Game_Finish::Param>(report);
    } catch (const JsonError& error) {
        AppLog::Error("a live's report can't be read: ", error.what());
        // An unreadable report is dropped, or each later call would stumble over it again.
        co_return KeepReport("");
    }
    // What it brings comes with the player's state. A server that knows it already, or won't have it, is no news.
    const auto forget = [this](const ErrorResponse& error) {
        const auto row = _master->errorCodes.GetById(error.type);
        // A retryable or unlisted error keeps the report for a later call; a final one drops it.
        const bool isFinal = row && !row->retryable;
        if (isFinal) KeepReport("");
        return isFinal;
    };
    co_await Send(
        request, [](const GameFinishResponse&) { KeepReport(""); }, forget);
}

void LiveApiService::KeepPrevious(const Music& music) {
    auto state = _player->PlayerState.Get();
    CardsBeforeFinish = state->cards;
    FinishSupporter = state->currentSupporter ? *state->currentSupporter : Supporter();
    auto record = _player->FindMusicRecordByLevelId(music.musicLevelId);
    PreviousHighScore = record ? record->highScore : 0;
    PreviousMaxCombo = record ? record->maxCombo : 0;
    PreviousBestRank = record ? record->bestRank : "";
    // A first clear is new whatever its score. After that the score has to be higher: 900 after
    // 900 isn't new.
    IsNewHighScore = !record || record->highScore < music.highScore;
}

// Without an event in the last finish the list is emptied, so the popups don't repeat the music
// missions' rewards. Before the first finish LastFinishResponse is an empty object, not null.
void LiveApiService::ApplyEventGainedObjects() {
    auto& event = LastFinishResponse->eventGainedObjects;
    _player->SetGainedObjects(event ? event->gainedObjects : std::vector<GainedObject>());
}

// The server has closed the live: there is nothing to go on with.
FeatureService::HandleError LiveApiService::ReturnToTitleWhenOver() {
    return [this](const ErrorResponse& error) {
        if (error.type != "OUT_OF_TERM") return false;
        _api->ShowErrorAndReturnToTitleAsync("D50_01_01");
        return true;
    };
}

}  // namespace game
