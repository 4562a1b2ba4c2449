#include "game/story/settings/AdvConfig.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvConfig>(); });

}  // namespace game
