#include "engine/ui/CanvasGroup.h"

namespace engine {

float CanvasGroup::AlphaOf(const Object& object) {
    float alpha = 1;
    for (const Object* around = &object; around; around = around->Parent())
        if (const CanvasGroup* group = around->Get<CanvasGroup>(); group && group->IsEnabled()) alpha *= group->_alpha;
    return alpha;
}

bool CanvasGroup::IsInteractable(const Object& object) {
    for (const Object* around = &object; around; around = around->Parent())
        if (const CanvasGroup* group = around->Get<CanvasGroup>(); group && group->IsEnabled() && !group->_interactable)
            return false;
    return true;
}

}  // namespace engine
