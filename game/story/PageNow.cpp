#include "game/story/PageNow.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<PageNow>(); });

}  // namespace game
