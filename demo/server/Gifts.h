// The present box, for those who put something into it.
#pragma once

#include "demo/server/Call.h"

namespace demo {

void SendGift(Call& call, uint64_t player, std::string_view type, std::string_view objectId, int count,
              std::string_view message);

int64_t WaitingGifts(Call& call);  // how many the player can still receive

}  // namespace demo
