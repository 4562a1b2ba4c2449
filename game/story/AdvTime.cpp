#include "game/story/AdvTime.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvTime>(); });

}  // namespace game
