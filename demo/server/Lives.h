// One play of a song, from its start to its rewards. Here: what its result leaves in the player's records.
#pragma once

#include "demo/server/Account.h"

namespace demo {

struct Result {
    std::string rank;
    int score = 0, combo = 0;
    bool isFullCombo = false, isPerfect = false;
    FIELDS(Result, (), rank, score, combo, isFullCombo, isPerfect)
};

Music& RecordResult(Account& player, const MusicLevelRow& level, const Result& result);

// Rewards of the song: ranks pay once for the whole song, combos once for each level of it.
void PaySongMissions(Account& player, const MusicLevelRow& level, const Result& result);

}  // namespace demo
