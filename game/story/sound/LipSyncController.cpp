#include "game/story/sound/LipSyncController.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<LipSyncController>(); });

}  // namespace game
