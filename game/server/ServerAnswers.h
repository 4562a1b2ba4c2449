// Every answer of the game server as it came, for makers who look into the game.
#pragma once

#include "engine/core/Event.h"
#include "game/server/Request.h"

namespace game {

struct ServerAnswers {
    static inline Event<const GameServerRequest&, const HttpResult&> Came;
};

}  // namespace game
