#include "game/story/stage/AdvGraphicBase.h"

#include "engine/ui/Graphic.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/effects/CanvasTransition.h"

namespace game {

void AdvGraphicBase::Init(AdvGraphicObject& parent) { _parent = parent; }
void AdvGraphicBase::MoveTo(AdvGraphicObject& leaving) { _parent = leaving; }
AdvGraphicObject& AdvGraphicBase::ParentObject() const { return *_parent; }
const AdvGraphicInfo* AdvGraphicBase::LastResource() const { return _parent->LastResource(); }

void AdvGraphicBase::ApplyFlip(bool flipX, bool flipY) {
    Transform& place = GetObject().transform;
    const Vec3 flip(flipX ? -1 : 1, flipY ? -1 : 1, 1);
    const Vec3 middle = Vec3(place.Rect().Center(), 0) * place.LocalScale();  // stays where it is
    place.SetLocalScale(place.LocalScale() * flip);
    place.SetLocalPosition(place.LocalPosition() + middle * (1.0f - flip));
}

void AdvGraphicBase::OnEffectColorsChange(const AdvEffectColor& color) {
    if (auto* graphic = Get<Graphic>()) graphic->SetColor(color.MulColor());
}

void AdvGraphicBase::RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end) {
    CanvasTransition::RuleFadeIn(GetObject(), args, ParentObject().ToSkippedTime(args.Time),
                                 ParentObject().Manager().GetClock(), std::move(end));
}

void AdvGraphicBase::RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end) {
    CanvasTransition::RuleFadeOut(GetObject(), args, ParentObject().ToSkippedTime(args.Time),
                                  ParentObject().Manager().GetClock(), std::move(end));
}

void AdvGraphicBase::SkipRuleFade() { CanvasTransition::SkipRuleFade(GetObject()); }

}  // namespace game
