#include "game/story/stage/AdvGraphicManager.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvGraphicManager>(); });

}  // namespace game
