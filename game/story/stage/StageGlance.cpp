#include "game/story/stage/StageGlance.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<StageGlance>(); });

}  // namespace game
