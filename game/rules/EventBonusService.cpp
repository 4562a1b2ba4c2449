/*
 * Works out from the master tables which bonuses cards, tickets and songs have in events. Event
 * points and song scores are reckoned differently: a card's matching point bonuses are added up,
 * while for a song bonus the first match counts. The card methods that take several events go
 * through FirstRate, so there the order of the events matters. The events are passed in, so that
 * one list can serve a whole deck.
 */
#include "game/rules/EventBonusService.h"

#include "game/GameUtility.h"
#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<EventBonusService>(); });

namespace {

// A card bonus needs the exact rank: a row for rank 2 doesn't reach the same card at rank 3. The
// other two types ignore the rank, and an unknown type fits nothing.
bool IsFor(const TotalScoreRankingPointBonusEntity& bonus, const CardEntity& card, int rank) {
    if (bonus.type == "card") return bonus.content == card.id && bonus.rank == rank;
    if (bonus.type == "character") return bonus.content == card.character_id;
    return bonus.type == "cardType" && bonus.content == card.type;
}

template <class RateIn>
int FirstRate(const EventBonusService::Events& events, RateIn rateIn) {
    // Events don't add up: rates of 0, 50 and 30 give 50.
    for (const auto& event : events)
        if (const int rate = rateIn(event->id); rate > 0) return rate;
    return 0;
}

}  // namespace

RowPtr<EventEntity> EventBonusService::FindCurrentEvent(std::string_view type) const {
    const Events events = GetCurrentEvents();
    // If several events of the type are running, the first in the list is taken; if none is, the
    // result is null.
    const auto found = std::ranges::find_if(events, [type](const auto& event) { return event->type == type; });
    return found == events.end() ? nullptr : *found;
}

// ---- Event points

int EventBonusService::GetCardEventPointBonusRate(std::string_view cardId, int rank, std::string_view eventId) const {
    const auto card = _master->cards.GetById(cardId);
    if (!card) return 0;
    // All that fits is summed: 100 for the character and 50 for the card's type make 150.
    int rate = 0;
    for (const auto& bonus : _master->totalScoreRankingPointBonuses.GetByEventId(eventId))
        if (IsFor(*bonus, *card, rank)) rate += bonus->bonus_rate;
    return rate;
}

int EventBonusService::GetCardEventPointBonusRateInEvents(std::string_view cardId, int rank,
                                                          const Events& events) const {
    return FirstRate(events, [&](const auto& id) { return GetCardEventPointBonusRate(cardId, rank, id); });
}

double EventBonusService::GetTicketPointBonusRate(int ticketCount) const {
    return _master->constants.TICKET_POINT_BONUS_RATE * ticketCount;
}

// ---- Score

int EventBonusService::GetCardSongBonusRateForEvent(std::string_view cardId, std::string_view eventId) const {
    const auto card = _master->cards.GetById(cardId);
    if (!card) return 0;
    // The group's rows only name the units, while the rate stands on the song. The first song
    // whose group has the card's unit decides.
    for (const auto& song : _master->scoreChallengeMusics.GetByEventId(eventId))
        for (const auto& bonus : _master->scoreChallengeMusicBonuses.GetByGroupId(song->bonus_id))
            if (bonus->unit_id == card->unit_id) return song->bonus_rate;
    return 0;
}

int EventBonusService::GetCardSongBonusRate(std::string_view cardId, const Events& events) const {
    return FirstRate(events, [&](const auto& id) { return GetCardSongBonusRateForEvent(cardId, id); });
}

// ---- Songs

Rows<ScoreChallengeMusicEntity> EventBonusService::FindChallengeSongs(const Events& events,
                                                                      std::string_view musicId) const {
    // An empty musicId takes every challenge song of the events. A song that is in two events is
    // listed twice, in the events' order.
    Rows<ScoreChallengeMusicEntity> songs;
    for (const auto& event : events)
        for (const auto& song : _master->scoreChallengeMusics.GetByEventId(event->id))
            if (musicId.empty() || song->music_id == musicId) songs.push_back(song);
    return songs;
}

int EventBonusService::GetMusicSongBonusRate(const Events& events, std::string_view musicId) const {
    const auto songs = FindChallengeSongs(events, musicId);
    // Where several entries match, the first one's rate stands; nothing is summed.
    return songs.empty() ? 0 : songs.front()->bonus_rate;
}

std::vector<std::string> EventBonusService::GetSongBonusUnitIds(const Events& events, std::string_view musicId) const {
    std::vector<std::string> units;
    // A unit named by several songs is listed once, at the place of its first mention.
    for (const auto& song : FindChallengeSongs(events, musicId))
        for (const auto& bonus : _master->scoreChallengeMusicBonuses.GetByGroupId(song->bonus_id))
            if (std::ranges::find(units, bonus->unit_id) == units.end()) units.push_back(bonus->unit_id);
    return units;
}

bool EventBonusService::IsScoreChallengeMusic(std::string_view musicId, const Events& events) const {
    // The empty id has to be ruled out here, because FindChallengeSongs would take it to mean any
    // song.
    return !musicId.empty() && !FindChallengeSongs(events, musicId).empty();
}

// Ranking events have their own table of songs, so a song can belong to both kinds of event at
// once.
bool EventBonusService::IsTotalScoreRankingMusic(std::string_view musicId, const Events& events) const {
    const auto isIn = [&](const RowPtr<EventEntity>& event) {
        const auto songs = _master->totalScoreRankingMusics.GetByEventId(event->id);
        return std::ranges::any_of(songs, [musicId](const auto& song) { return song->music_id == musicId; });
    };
    return !musicId.empty() && std::ranges::any_of(events, isIn);
}

}  // namespace game
