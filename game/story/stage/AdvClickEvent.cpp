#include "game/story/stage/AdvClickEvent.h"

#include "game/story/stage/AdvGraphicManager.h"

namespace game {

// An artist's picture is as large as the screen: what is seen of her counts. That has room for wide arms: of several who
// may be taken, it is the nearest one.
bool AdvClickEvent::Covers(Vec2 point) const {
    const auto* picture = GetObject().Get<AdvGraphicBase>();
    if (!picture || !picture->StandsOnGround()) return Control::Covers(point);
    if (!picture->Shown().Contains(ToRect(point))) return false;
    const auto distance = [&](const AdvGraphicBase& artist) { return std::abs(artist.Middle().x - point.x); };
    const auto isNearer = [&](const Ref<AdvGraphicObject>& object) {
        const AdvGraphicBase* other = object->RenderObject();
        const auto* choice = other && other->StandsOnGround() ? other->Get<AdvClickEvent>() : nullptr;
        return choice && choice->Click && distance(*other) < distance(*picture) &&
               other->Shown().Contains(choice->ToRect(point));
    };
    for (const AdvGraphicGroup& group : picture->ParentObject().Manager().Groups())
        for (const auto& layer : group.Layers())
            if (std::ranges::any_of(layer->CurrentGraphics(), isNearer)) return false;
    return true;
}

}  // namespace game
