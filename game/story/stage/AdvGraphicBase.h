// What shows a graphic object's picture: a component on a child of the object, of the class that AdvGraphicInfo names for
// the file type of the sheet.
//
// Kinds that are pictures derive from AdvGraphicObjectCanvasBase, kinds made from a template of a scene from
// AdvGraphicObjectPrefabBase.
#pragma once

#include "game/story/settings/AdvGraphicInfo.h"
#include "game/story/sheets/LayoutAlignment.h"
#include "game/story/stage/AdvEffectColor.h"
#include "game/story/stage/AdvRuleFade.h"

namespace game {

class AdvGraphicObject;

class AdvGraphicBase : public Component {
  public:
    // Once, right after it was made.
    virtual void Init(AdvGraphicObject& parent);
    AdvGraphicObject& ParentObject() const;
    // What it shows goes, and the object has become another's.
    void MoveTo(AdvGraphicObject& leaving);
    const AdvGraphicInfo* LastResource() const;  // what was drawn last; none before the first time

    // ---- Drawing, in this order
    // The first time it calls ParentObject().FadeIn(fadeTime), later it changes in place.
    virtual void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) = 0;
    virtual void ApplyScale(const AdvGraphicInfo& info) = 0;
    virtual void ApplyAlignment(LayoutAlignment alignment, const AdvGraphicInfo& info) = 0;
    virtual void ApplyFlip(bool flipX, bool flipY);
    // It can't become this in place: a new object takes over while this one fades.
    virtual bool RequiresSwapFade(const AdvGraphicInfo& info) const = 0;

    // ---- What sheets ask of it
    // The row that drew it, for the kind's own columns. A row with a delay is announced 0.2 s before.
    virtual void SetCommandArg(const StringGridRow&) {}
    virtual void SetCommandArgDelayAdvanceNotification(const StringGridRow&) {}
    virtual void ChangePattern(const std::string&) {}
    virtual void ChangeAnimationState(const std::string& /*name*/, float /*fadeTime*/) {}

    virtual void OnEffectColorsChange(const AdvEffectColor& color);
    virtual Vec3 Middle() const { return GetObject().transform.Position(); }  // in the world; an artist's face
    virtual Box Shown() const { return GetObject().transform.Rect(); }  // where the picture is, in its own coordinates
    // Artists stand on a ground of their own: their layer only says who is left of whom, and they walk to another one.
    virtual bool StandsOnGround() const { return false; }
    virtual void OnLayerChange() {}
    // Another picture comes over this one in so many seconds, and then this one goes: places take away what would stand
    // before the new one.
    virtual void OnReplaced(float /*seconds*/) {}

    virtual void RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end);
    virtual void RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end);
    virtual void SkipRuleFade();

    virtual void Write(BinaryWriter&) {}
    virtual void Read(BinaryReader&) {}

  private:
    Ref<AdvGraphicObject> _parent;
};

}  // namespace game
