// Kinds made from a template of assets/templates, which the file names: models, particles.
#pragma once

#include "engine/motion/Animator.h"
#include "game/story/stage/AdvGraphicBase.h"

namespace game {

class AdvGraphicObjectPrefabBase : public AdvGraphicBase {
  public:
    static constexpr bool needsRect = true;

    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override { return !IsSameResource(info); }
    void ApplyScale(const AdvGraphicInfo& info) override;
    void ApplyAlignment(LayoutAlignment, const AdvGraphicInfo& info) override;
    void ApplyFlip(bool, bool) override {}

    void SetCommandArg(const StringGridRow& row) override;
    // A state of its Animator.
    void ChangeAnimationState(const std::string& name, float fadeTime) override;

    void Write(BinaryWriter& writer) override;
    void Read(BinaryReader& reader) override;

  protected:
    // The new instance is there.
    virtual void ChangeResourceOnDrawSub(const AdvGraphicInfo&) {}
    bool IsSameResource(const AdvGraphicInfo& info) const;
    Object* Instance() const { return _instance.Get(); }
    std::string _animationStateName;  // the last one asked for

  private:
    Ref<Object> _instance;
    Ref<Animator> _animator;
};

// A thing made of pictures.
class AdvGraphicObject2DPrefab : public AdvGraphicObjectPrefabBase {
  public:
    void OnEffectColorsChange(const AdvEffectColor& color) override;

  private:
    FIELDS(AdvGraphicObject2DPrefab, ())
};

// One that colours itself, if it is an IAdvEffectColorTarget, and otherwise all that is drawn below it.
class IAdvEffectColorTarget {
  public:
    virtual ~IAdvEffectColorTarget() = default;
    virtual void OnEffectColorsChange(const AdvEffectColor& color) = 0;
};
class AdvGraphicObject3DPrefab : public AdvGraphicObjectPrefabBase {
  public:
    void OnEffectColorsChange(const AdvEffectColor& color) override;

  private:
    FIELDS(AdvGraphicObject3DPrefab, ())
};

}  // namespace game
