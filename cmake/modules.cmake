# Every library with what it may use, from the ground up.
module(engine/core)
module(game/sound USES engine/core)
