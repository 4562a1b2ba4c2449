#include "game/story/stage/AdvEffectManager.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvEffectManager>(); });

}  // namespace game
