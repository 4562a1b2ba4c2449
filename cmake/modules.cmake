# Every library with what it may use, from the ground up.
module(engine/core)
