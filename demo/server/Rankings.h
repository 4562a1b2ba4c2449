// Events: their points, places and prizes. A month's ranking is paid when the next one has begun.
#pragma once

#include "demo/server/Call.h"

namespace demo {

const EventRow* OpenEvent(const World& world, std::string_view type, DateTime now);

// What a card adds to festival points, in tenths of a percent.
int FestivalBonus(const World& world, const EventRow& event, const std::string& cardId, int rank);

// Points that a live earns in this festival, 0 when the song isn't part of it.
uint64_t FestivalPoints(Call& call, const EventRow& event, const LiveInProgress& live, const Deck& deck,
                        std::string_view musicId, int score);
void AddFestivalPoints(Call& call, const EventRow& event, uint64_t points);

void SendRankingRewards(Call& call);
// Events come back with the month, and begin at nothing.
void ForgetPastEvents(Account& player);

}  // namespace demo
