#include "game/story/stage/AdvEffectManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/stage/effects/AdvScreenEffects.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvEffectManager>(); });

void AdvEffectManager::SetScreen(AdvScreenEffects& screen) { _screen = screen; }

}  // namespace game
