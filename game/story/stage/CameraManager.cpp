#include "game/story/stage/CameraManager.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<CameraManager>(); });

}  // namespace game
