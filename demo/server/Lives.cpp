#include "demo/server/Lives.h"

#include "demo/server/People.h"
#include "demo/server/Progress.h"
#include "demo/server/Rankings.h"
#include "demo/server/Routes.h"
#include "engine/core/FieldText.h"

namespace demo {

namespace {

// The live that a request speaks of. Only the one started last can go on.
LiveInProgress& CurrentLive(Call& call) {
    auto& live = call.Player().live;
    if (!live.playId || live.playId != call.body["playId"].UInt()) throw Refusal{"OUT_OF_TERM"};
    return live;
}

const MusicLevelRow& OpenLevel(Call& call, std::string_view id) {
    auto* level = call.world.musicLevels.Find(id);
    auto* song = level ? call.world.music.Find(level->music_id) : nullptr;
    if (!song) throw Refusal{"NOT_FOUND"};
    if (!IsOpen(song->open_at, song->close_at, call.now)) throw Refusal{"OUT_OF_TERM"};
    if (call.Player().IsLocked(*level)) throw Refusal{"BAD_REQUEST"};
    return *level;
}

std::optional<Friend> NextSupporter(Call& call) {
    auto ids = FindSupporters(call);
    return ids.empty() ? std::nullopt : FindPerson(call, ids[call.random() % ids.size()]);
}

void PaySongMission(Account& player, const std::string& song, const std::string& level, const std::string& type,
                    std::string_view reward) {
    MusicMission mission{song, level, type};
    if (std::find(player.musicMissions.begin(), player.musicMissions.end(), mission) != player.musicMissions.end())
        return;
    player.musicMissions.push_back(mission);
    if (auto* row = player.world.musicMissionRewards.Find(reward)) player.Gain(*row);
}

// The level after this one, when this play has opened it.
const MusicLevelRow* NextLevel(const Account& player, const MusicLevelRow& level) {
    for (auto& row : player.world.musicLevels)
        if (row.music_id == level.music_id && row.level == player.world.NextLevel(level.level) && row.locked)
            return &row;
    return nullptr;
}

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

struct Summary {
    uint32_t consumedLiveTicket = 0;
    Experience experience;
    std::optional<Friend> supporter, nextSupporter;
    FIELDS(Summary, (), consumedLiveTicket, experience, supporter, nextSupporter)
};

struct EventGains {
    std::string eventId;
    std::vector<GainedObject> gainedObjects;
    FIELDS(EventGains, (), eventId, gainedObjects)
};

Experience PayLive(Call& call, const Deck& deck, const Result& result, int times) {
    auto& player = call.Player();
    auto& pay = *FindBy(call.world.liveRewards, &LiveRewardRow::rank, result.rank);
    player.Gain("item", call.world.Text("ITEM_ID_GOLD"), pay.gold * times);
    for (auto& drop : call.world.liveDrops) {
        const int chances[] = {0, drop.chance_c, drop.chance_b, drop.chance_a, drop.chance_s};
        if (int(call.random() % 100) < chances[RankIndex(result.rank)]) player.Gain(drop, times);
    }
    Experience experience{.leaderExp = pay.exp * call.world.Number("LEADER_EXP_BONUS_RATE") / 100 * times,
                          .memberExp = pay.exp * times};
    for (auto& id : deck.Cards()) {
        auto& card = player.OwnCard(id);
        int exp = id == deck.cardId1 ? experience.leaderExp : experience.memberExp;
        experience.members.push_back({id, exp});
        player.AddCardExp(card, exp);
        player.AddCharacterExp(call.world.cards.Find(id)->character_id, pay.artist_exp * times);
    }
    return experience;
}

void CountLive(Call& call, const MusicLevelRow& level, const Deck& deck, const Result& result) {
    auto& player = call.Player();
    CountMissions(player, "live", 1);
    CountMissions(player, "song", 1,
                  [&](auto& songs) { return std::ranges::count(engine::SplitText(songs, " "), level.music_id) > 0; });
    CountMissions(player, "rank", 1, [&](auto& rank) { return RankIndex(result.rank) >= RankIndex(rank); });
    CountMissions(player, "combo", 1, [&](auto& combo) { return result.combo >= std::atoi(combo.c_str()); });
    if (result.isFullCombo) CountMissions(player, "fullCombo", 1);
    std::vector<std::string> artists;
    for (auto& id : deck.Cards()) artists.push_back(call.world.cards.Find(id)->character_id);
    std::sort(artists.begin(), artists.end());
    artists.erase(std::unique(artists.begin(), artists.end()), artists.end());
    for (auto& artist : artists) {
        CountOrders(player, "live", artist, 1);
        if (RankIndex(result.rank) >= RankIndex("A")) CountOrders(player, "rank", artist, 1);
    }
}

// Rewards whose threshold lies between the value before and after.
template <class Row, class Value>
void PayThresholds(Account& player, const std::vector<Row>& rows, std::string_view group, Value Row::*threshold,
                   uint64_t before, uint64_t after) {
    for (auto& row : rows)
        if (row.group_id == group && uint64_t(row.*threshold) > before && uint64_t(row.*threshold) <= after)
            player.Gain(row);
}

void PayFestival(Call& call, const EventRow& event, uint64_t points) {
    auto& player = call.Player();
    auto& record = FindOrAdd(player.totalScoreRankings, &TotalScoreRanking::eventId, event.id);
    record.createdAt = event.open_at;
    auto& rules = *call.world.totalScoreRankingEvents.Find(event.id);
    PayThresholds(player, call.world.totalScoreRankingPointRewards, rules.point_reward_id,
                  &PointRewardRow::point_threshold, record.totalPoint, record.totalPoint + points);
    record.totalPoint += points;
    AddFestivalPoints(call, event, points);
    call.answer.Add("totalScoreRanking", record);
}

// Scores of all songs of the challenge pay the same thresholds, so only a new best of all of them pays.
void PayChallenge(Call& call, const EventRow& event, const ChallengeMusicRow& song, int score) {
    auto& records = call.Player().scoreChallengeMusic;
    int best = 0;
    ScoreChallengeMusic* record = nullptr;
    for (auto& known : records) {
        if (known.eventId != event.id) continue;
        best = std::max(best, known.highScore);
        if (known.musicId == song.music_id) record = &known;
    }
    if (!record) record = &records.emplace_back(ScoreChallengeMusic{event.id, song.music_id, 0, event.open_at});
    record->highScore = std::max(record->highScore, score);
    PayThresholds(call.Player(), call.world.scoreChallengeScoreRewards, song.score_reward_id,
                  &ChallengeRewardRow::score_threshold, uint64_t(best), uint64_t(std::max(best, score)));
    call.answer.Add("scoreChallengeMusic", *record);
}

// Events come back with the month. What began in the last one counts in neither: its places are final, and the new one
// wasn't played for.
const EventRow* EventOf(Call& call, const LiveInProgress& live, std::string_view type) {
    auto* event = OpenEvent(call.world, type, call.now);
    const auto start = DateTime::Parse(live.startedAt).value_or(call.now);  // none in a save from before
    return event && IsOpen(event->open_at, event->close_at, start) ? event : nullptr;
}

void PayEvents(Call& call, const LiveInProgress& live, const MusicLevelRow& level, const Deck& deck,
               const Result& result) {
    ForgetPastEvents(call.Player());
    const EventRow* paidBy = nullptr;  // of two the first one in their table: the game shows its result
    if (auto* festival = EventOf(call, live, "totalScoreRanking"))
        if (auto points = FestivalPoints(call, *festival, live, deck, level.music_id, result.score)) {
            PayFestival(call, *festival, points);
            paidBy = festival;
        }
    if (auto* challenge = EventOf(call, live, "scoreChallenge"))
        for (auto& song : call.world.scoreChallengeMusic)
            if (song.event_id == challenge->id && song.music_id == level.music_id) {
                PayChallenge(call, *challenge, song, result.score);
                if (!paidBy || challenge < paidBy) paidBy = challenge;
            }
    if (paidBy) call.answer.Add("eventGainedObjects", EventGains{paidBy->id, call.Player().TakeGained()});
}

}  // namespace

void PaySongMissions(Account& player, const MusicLevelRow& level, const Result& result) {
    auto& world = player.world;
    auto& song = *world.music.Find(level.music_id);
    const std::pair<const char*, const std::string*> ranks[] = {{"rankC", &song.rank_c_mission_id},
                                                                {"rankB", &song.rank_b_mission_id},
                                                                {"rankA", &song.rank_a_mission_id},
                                                                {"rankS", &song.rank_s_mission_id}};
    for (int i = 0; i < RankIndex(result.rank); ++i)
        PaySongMission(player, song.id, "", ranks[i].first, *ranks[i].second);

    const std::tuple<const char*, int, const std::string*> combos[] = {
        {"combo1", world.Number("COMBO1_THRESHOLD"), &level.combo1_mission_id},
        {"combo2", world.Number("COMBO2_THRESHOLD"), &level.combo2_mission_id},
        {"combo3", world.Number("COMBO3_THRESHOLD"), &level.combo3_mission_id},
        {"combo4", 100, &level.combo4_mission_id}};
    for (auto& [type, percent, reward] : combos)
        if (result.combo >= int(level.max_combo * percent * 0.01))
            PaySongMission(player, song.id, level.level, type, *reward);
}

Music& RecordResult(Account& player, const MusicLevelRow& level, const Result& result) {
    auto& record = player.MusicRecord(level.id);
    ++record.playedCount;
    ++record.clearedCount;
    record.fullComboCount += result.isFullCombo;
    record.perfectCount += result.isPerfect;
    record.highScore = std::max(record.highScore, result.score);
    record.maxCombo = std::max(record.maxCombo, result.combo);
    if (record.bestRank.empty() || RankIndex(result.rank) > RankIndex(record.bestRank)) record.bestRank = result.rank;
    return record;
}

void PlayLive(Call& call) {
    auto& player = call.Player();
    if (call.Strike("closed")) throw Refusal{"GAME_MAINTENANCE"};
    auto& level = OpenLevel(call, call.body["musicLevelId"].Text());
    int deckNo = int(call.body["deckNo"].Int());
    auto* deck = player.FindDeck(deckNo);
    if (!deck) throw Refusal{"BAD_REQUEST"};
    for (auto& id : deck->Cards()) player.OwnCard(id);

    auto tickets = Spent(call.body["liveTicket"], player.ItemCount(call.world.Text("ITEM_ID_LIVE_TICKET")));
    if (int(tickets) > call.world.Number("LIVE_TICKET_CONSUME_LIMIT_COUNT")) throw Refusal{"BAD_REQUEST"};

    auto supporter = FindPerson(call, call.body["supporterId"].UInt());
    if (!supporter) supporter = NextSupporter(call);
    if (supporter && call.Strike("gone"))
        for (const auto id : FindSupporters(call))
            if (id != call.body["supporterId"].UInt()) supporter = FindPerson(call, id);
    player.live = {.playId = call.random() >> 1,
                   .musicLevelId = level.id,
                   .deckNo = deckNo,
                   .tickets = tickets,
                   .supporter = supporter,
                   .startedAt = call.now.ToIso()};
    player.lastPlayed.deckNo = deckNo;
    auto* record = FindBy(player.music, &Music::musicLevelId, level.id);
    call.answer.Add("playId", player.live.playId)
        .Add("supporter", supporter)
        .Add("music", record ? *record : Music{level.id});
}

void ContinueLive(Call& call) {
    CurrentLive(call);
    call.Player().PayOrbs(uint64_t(call.world.Number("CONTINUE_ORB_COST")));
    call.answer.Add("properties", call.Player().properties);
}

void RetryLive(Call& call) {
    auto& live = CurrentLive(call);
    live.playId = call.random() >> 1;
    live.startedAt = call.now.ToIso();
    call.answer.Add("playId", live.playId);
}

void RetireLive(Call& call) {
    CurrentLive(call) = {};
    call.answer.Add("nextSupporter", NextSupporter(call));
}

void FinishLive(Call& call) {
    auto& player = call.Player();
    auto live = CurrentLive(call);
    auto result = ReadJson<Result>(WriteJson(call.body), "game/finish");
    auto* level = call.world.musicLevels.Find(live.musicLevelId);
    auto* deck = player.FindDeck(live.deckNo);
    if (!level || !deck || !FindBy(call.world.liveRewards, &LiveRewardRow::rank, result.rank) || result.score < 0)
        throw Refusal{"BAD_REQUEST"};

    player.PayItem(call.world.Text("ITEM_ID_LIVE_TICKET"), live.tickets);
    auto* next = NextLevel(player, *level);
    bool wasLocked = next && player.IsLocked(*next);
    call.answer.Add("music", RecordResult(player, *level, result));
    if (wasLocked && !player.IsLocked(*next)) call.answer.Add("unlockedMusic", player.MusicRecord(next->id));

    size_t missionsBefore = player.musicMissions.size();
    PaySongMissions(player, *level, result);
    call.answer
        .Add("musicMissions",
             std::vector(player.musicMissions.begin() + long(missionsBefore), player.musicMissions.end()))
        .Add("musicMissionGainedObjects", player.TakeGained());

    PayEvents(call, live, *level, *deck, result);

    auto experience = PayLive(call, *deck, result, int(live.tickets) + 1);
    call.answer.Add("result", Summary{live.tickets, experience, live.supporter, NextSupporter(call)});

    CountLive(call, *level, *deck, result);
    player.live = {};
    player.WriteChanges(call.answer);
}

}  // namespace demo
