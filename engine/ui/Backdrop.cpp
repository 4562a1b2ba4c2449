#include "engine/ui/Backdrop.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

static std::vector<Backdrop*>& Backdrops() {
    static auto& backdrops = *new std::vector<Backdrop*>;
    return backdrops;
}

void Backdrop::OnEnable() { Backdrops().push_back(this); }
void Backdrop::OnDisable() { std::erase(Backdrops(), this); }

size_t Backdrop::FindFirstSeen(const std::vector<Canvas*>& canvases) {
    size_t first = 0;
    for (const Backdrop* backdrop : Backdrops()) {
        const Canvas* canvas = backdrop->GetInParent<Canvas>();
        if (!canvas || canvas->Target() || canvas->Space() != CanvasSpace::Window) continue;
        if (CanvasGroup::AlphaOf(backdrop->GetObject()) < 1) continue;
        const auto found = std::ranges::find(canvases, canvas);
        if (found != canvases.end()) first = std::max(first, size_t(found - canvases.begin()));
    }
    return first;
}

}  // namespace engine
