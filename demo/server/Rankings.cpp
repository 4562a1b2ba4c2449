#include "demo/server/Rankings.h"

#include "demo/server/Gifts.h"
#include "demo/server/People.h"
#include "demo/server/Routes.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

constexpr size_t placesShown = 100;

struct Place {
    uint64_t player = 0, points = 0;
};

// Everybody's points in an event's month, best first. Computer players earn theirs day by day.
std::vector<Place> Places(Call& call, std::string_view event, const std::string& month) {
    std::vector<Place> places;
    for (auto& row :
         call.database.Run("SELECT player, points FROM event_points WHERE event = ? AND month = ?", event, month))
        places.push_back({uint64_t(row.Int(0)), uint64_t(row.Int(1))});
    auto played = std::min(call.now - StartOfDay(month), DateTime::Span(30 * 24h));
    auto hours = uint64_t(std::max<int64_t>(1, played / 1h));
    for (auto& row : call.world.players) places.push_back({row.id, uint64_t(row.skill) * 70 * hours + row.id % 97});
    std::stable_sort(places.begin(), places.end(), [](auto& a, auto& b) { return a.points > b.points; });
    return places;
}

Json MyPlace(Call& call, const std::string& event, const std::vector<Place>& places) {
    auto mine = FindBy(places, &Place::player, call.Player().Id());
    Json rank;
    rank["id"] = call.Player().Id();
    rank["eventId"] = event;
    rank["rank"] = mine ? mine - places.data() + 1 : 0;
    rank["score"] = mine ? mine->points : 0;
    return rank;
}

const EventRow& Event(Call& call) {
    auto* event = call.world.events.Find(call.Name());
    if (!event) throw Refusal{"NOT_FOUND"};
    if (!IsOpen(event->open_at, event->close_at, call.now)) throw Refusal{"OUT_OF_TERM"};
    return *event;
}

struct RankingPlayer {
    uint64_t id = 0;
    std::string name;
    int rank = 0;
    uint64_t score = 0;
    std::string cardId1, cardId2, cardId3, cardId4;
    int cardRank1 = 0, cardRank2 = 0, cardRank3 = 0, cardRank4 = 0;
    std::string titleId1, titleId2, titleId3, friendType, updatedAt;
    FIELDS(RankingPlayer, (), id, name, rank, score, cardId1, cardId2, cardId3, cardId4, cardRank1, cardRank2,
           cardRank3, cardRank4, titleId1, titleId2, titleId3, friendType, updatedAt)
};

void FillDeck(Call& call, RankingPlayer& entry) {
    std::string* cards[] = {&entry.cardId1, &entry.cardId2, &entry.cardId3, &entry.cardId4};
    int* ranks[] = {&entry.cardRank1, &entry.cardRank2, &entry.cardRank3, &entry.cardRank4};
    if (auto* computer = FindBy(call.world.players, &ComputerPlayerRow::id, entry.id)) {
        std::istringstream deck(computer->deck);
        for (int i = 0; i < 4; ++i) deck >> *cards[i], *ranks[i] = computer->rank;
    } else if (auto save = LoadSave(call.database, entry.id)) {
        auto* deck = FindBy(save->decks, &Deck::no, save->lastPlayed.deckNo);
        for (int i = 0; deck && i < 4; ++i) {
            *cards[i] = deck->Cards()[size_t(i)];
            if (auto* card = FindBy(save->cards, &Card::cardId, *cards[i])) *ranks[i] = card->rank;
        }
    }
}

}  // namespace

const EventRow* OpenEvent(const World& world, std::string_view type, DateTime now) {
    for (auto& event : world.events)
        if (event.type == type && IsOpen(event.open_at, event.close_at, now)) return &event;
    return nullptr;
}

int FestivalBonus(const World& world, const EventRow& event, const std::string& cardId, int rank) {
    auto* card = world.cards.Find(cardId);
    int sum = 0;
    for (auto& bonus : world.totalScoreRankingPointBonuses)
        if (card && bonus.event_id == event.id &&
            ((bonus.type == "card" && bonus.content == cardId && bonus.rank == rank) ||
             (bonus.type == "character" && bonus.content == card->character_id) ||
             (bonus.type == "cardType" && bonus.content == card->type)))
            sum += bonus.bonus_rate;
    return sum;
}

uint64_t FestivalPoints(Call& call, const EventRow& event, const LiveInProgress& live, const Deck& deck,
                        std::string_view musicId, int score) {
    auto& world = call.world;
    bool belongs = std::any_of(world.totalScoreRankingMusic.begin(), world.totalScoreRankingMusic.end(),
                               [&](auto& row) { return row.event_id == event.id && row.music_id == musicId; });
    if (!belongs) return 0;
    double bonus = 0;  // the game shows the same sum
    for (auto& id : deck.Cards()) bonus += FestivalBonus(world, event, id, call.Player().OwnCard(id).rank) / 1000.0;
    if (auto& lent = live.supporter)
        bonus += FestivalBonus(world, event, lent->supportCardId, lent->supportCardRank) / 1000.0;
    double base = std::floor((bonus + 1) * (score / 100.0));
    return uint64_t(std::floor(base * (world.Fraction("TICKET_POINT_BONUS_RATE") * live.tickets + 1)));
}

void AddFestivalPoints(Call& call, const EventRow& event, uint64_t points) {
    call.database.Run(
        "INSERT INTO event_points(event, month, player, points) VALUES(?, ?, ?, ?) "
        "ON CONFLICT DO UPDATE SET points = points + excluded.points",
        event.id, GameMonth(call.now), call.Player().Id(), points);
}

void SendRankingRewards(Call& call) {
    auto me = call.Player().Id();
    for (auto& row :
         call.database.Run("SELECT event, month FROM event_points WHERE player = ? AND month < ? AND paid = 0", me,
                           GameMonth(call.now))) {
        auto& event = row.Text(0);
        auto& month = row.Text(1);
        auto place = int(MyPlace(call, event, Places(call, event, month))["rank"].Int());
        auto* rules = call.world.totalScoreRankingEvents.Find(event);
        for (auto& reward : call.world.rankingRewards) {
            if (!rules || reward.group_id != rules->ranking_reward_id || place > reward.rank_threshold) continue;
            SendGift(call, me, reward.type, reward.object_id, reward.count,
                     "Place " + std::to_string(place) + " at the event's end. Congratulations!");
            break;
        }
        call.database.Run("UPDATE event_points SET paid = 1 WHERE player = ? AND event = ? AND month = ?", me, event,
                          month);
    }
}

void ForgetPastEvents(Account& player) {
    const auto isPast = [&](auto& record) {
        auto* event = player.world.events.Find(record.eventId);
        return !event || BeginsAnew(event->open_at, record.createdAt, player.now);
    };
    std::erase_if(player.totalScoreRankings, isPast);
    std::erase_if(player.scoreChallengeMusic, isPast);
}

void GetTopRanking(Call& call) {
    auto& event = Event(call);
    auto places = Places(call, event.id, GameMonth(call.now));
    std::vector<RankingPlayer> top;
    for (size_t i = 0; i < std::min(places.size(), placesShown); ++i) {
        bool isMe = places[i].player == call.Player().Id();
        auto person = FindPerson(call, places[i].player);
        if (!person) continue;
        auto& entry = top.emplace_back(RankingPlayer{.id = person->id,
                                                     .name = person->name,
                                                     .rank = int(i) + 1,
                                                     .score = places[i].points,
                                                     .titleId1 = person->titleId1,
                                                     .titleId2 = person->titleId2,
                                                     .titleId3 = person->titleId3,
                                                     .friendType = isMe ? "" : person->friendType,
                                                     .updatedAt = person->lastLogin});
        FillDeck(call, entry);
    }
    call.answer.Add("rank", MyPlace(call, event.id, places)).Add("rankingPlayers", top);
}

void GetMyRanking(Call& call) {
    auto& event = Event(call);
    call.answer.Add("rank", MyPlace(call, event.id, Places(call, event.id, GameMonth(call.now))));
}

void GetMyRankings(Call& call) {
    Json ranks = Json::Array{};
    for (auto& row : call.database.Run("SELECT event, month FROM event_points WHERE player = ? ORDER BY month DESC",
                                       call.Player().Id()))
        ranks.Add(MyPlace(call, row.Text(0), Places(call, row.Text(0), row.Text(1))));
    call.answer.Add("ranks", ranks);
}

}  // namespace demo
