# Every library with what it may use, from the ground up.
module(engine/core)
module(engine/data USES engine/core LIBRARIES simdjson crypto)
module(engine/net USES engine/core LIBRARIES curl)
module(game/sound USES engine/core)
