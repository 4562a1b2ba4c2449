# Every library with what it may use, from the ground up.
module(engine/core)
module(engine/data USES engine/core LIBRARIES simdjson crypto)
module(engine/net USES engine/core LIBRARIES curl)
module(engine/render USES engine/core LIBRARIES SDL2 EGL GLESv2 png)
module(engine/audio USES engine/core engine/data LIBRARIES openal sndfile)
module(game/sound USES engine/core engine/audio)
module(engine/motion USES engine/core engine/data)
