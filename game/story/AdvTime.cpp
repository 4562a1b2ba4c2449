#include "game/story/AdvTime.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvTime>(); });

void AdvTime::SetStill(bool isStill) {
    if (std::exchange(_isStill, isStill) == isStill) return;
    if (isStill) _stillSince = Now();
    else _missed += Now() - _stillSince;
}

}  // namespace game
