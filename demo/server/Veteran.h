// The demo world's second player, who is far in the game. What this one owns stands in veteran.table.
#pragma once

#include "demo/server/Call.h"

namespace demo {

constexpr int64_t veteranId = 10'000'000;  // the one before the first real player

// Puts the veteran, as the table describes, in the place of the one that was there.
void MakeVeteran(Call& call);

}  // namespace demo
