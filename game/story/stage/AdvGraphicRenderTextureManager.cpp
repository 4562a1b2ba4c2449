#include "game/story/stage/AdvGraphicRenderTextureManager.h"

namespace game {

AdvRenderTextureSpace& AdvGraphicRenderTextureManager::CreateSpace() {
    auto& space = GetObject().AddChild("RenderTextureSpace").Add<AdvRenderTextureSpace>();
    auto free = std::ranges::find_if(_spaces, [](const auto& one) { return !one; });
    if (free == _spaces.end()) free = _spaces.insert(free, Ref<AdvRenderTextureSpace>());
    *free = space;
    space.GetObject().transform.SetLocalPosition({0, offset * float(free - _spaces.begin() + 1), 0});
    return space;
}

}  // namespace game
