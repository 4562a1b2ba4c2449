// The kind of graphic that shows diced pictures: FileType Dicing, the pattern in the column SubFileName. Patterns of one
// size dissolve into each other.
#pragma once

#include "game/story/actors/DicingImage.h"
#include "game/story/actors/EyeBlinkBase.h"
#include "game/story/actors/LipSynch2d.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"

namespace game {

class AdvGraphicObjectDicing : public AdvGraphicObjectCanvasBase, public IAdvCrossFade {
  public:
    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    void ChangePattern(const std::string& name) override { _image->ChangePattern(name); }
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override { return !CanCrossFade(info); }
    void OnEffectColorsChange(const AdvEffectColor& color) override;

    bool IsCrossFading() const override { return bool(_old); }
    void RestartCrossFade(float seconds, std::function<void()> end) override;
    void SkipCrossFade() override { _crossFade.Complete(); }

  private:
    bool CanCrossFade(const AdvGraphicInfo& info) const;
    FIELDS(AdvGraphicObjectDicing, ())
    METHODS(AdvGraphicObjectDicing, AdvGraphicObjectCanvasBase, ChangePattern)  // for clips

    Ref<DicingImage> _image;
    Ref<DicingImage> _old;  // the pattern before, while it fades over the new one
    Tween _crossFade;
};

}  // namespace game
