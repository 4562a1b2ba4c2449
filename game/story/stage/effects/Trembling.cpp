#include "game/story/stage/effects/Trembling.h"

#include "engine/core/World.h"
#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<Trembling>(); });

Trembling::Trembling() {
    World::Current().At(Phase::Motion, this, [this] {
        std::erase_if(_swings, [](const Swing& swing) { return !swing.object; });
        for (Swing& swing : _swings) {
            swing.rest = swing.value.Get();
            swing.value.Set(swing.rest + swing.way);
        }
    });
    World::Current().At(Phase::EndOfFrame, this, [this] {
        // The last one first: it may have begun where another one had swung to.
        for (; !_swings.empty(); _swings.pop_back())
            if (const Swing& last = _swings.back(); last.object) last.value.Set(last.rest);
    });
}

}  // namespace game
