#include "engine/ui/Control.h"

#include "engine/ui/CanvasGroup.h"

namespace engine {

namespace {
constexpr float fingerWidth = 96;  // units of the design
}

bool Control::IsInteractable() const { return _interactable && CanvasGroup::IsInteractable(GetObject()); }

void Control::SetInteractable(bool interactable) {
    if (_interactable == interactable) return;
    _interactable = interactable;
    OnInteractableChanged();
}

bool Control::Covers(Vec2 windowPoint) const {
    const Box rect = GetObject().transform.Rect();
    const Vec2 grow = glm::max(Vec2(fingerWidth) - rect.Size(), Vec2(0)) * 0.5f;
    return Box{rect.min - grow, rect.max + grow}.Contains(ToRect(windowPoint));
}

}  // namespace engine
