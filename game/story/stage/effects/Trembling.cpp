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
            swing.shown = swing.value.Get();
        }
    });
    World::Current().At(Phase::EndOfFrame, this, [this] {
        // The last one first: it may have begun where another one had swung to.
        for (; !_swings.empty(); _swings.pop_back()) {
            const Swing& last = _swings.back();
            if (!last.object) continue;
            const float now = last.value.Get();  // a window that was turned has moved him
            last.value.Set(now == last.shown ? last.rest : now - last.way);
        }
    });
}

}  // namespace game
