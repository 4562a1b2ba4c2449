#include "game/story/sound/SoundManager.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<SoundManager>(); });

}  // namespace game
