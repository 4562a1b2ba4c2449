// A template that is drawn like a picture and takes part in its own way.
#pragma once

#include "game/story/stage/AdvGraphicObjectCanvasBase.h"

namespace game {

// Components of such a template.
class IAdvGraphicObjectCustom {
  public:
    virtual ~IAdvGraphicObjectCustom() = default;
    virtual void ChangeResourceOnDrawSub(const AdvGraphicInfo& info) = 0;
    virtual void OnEffectColorsChange(const AdvEffectColor& color) = 0;
};
class IAdvGraphicObjectCustomCommand {
  public:
    virtual ~IAdvGraphicObjectCustomCommand() = default;
    virtual void SetCommandArg(const StringGridRow& row) = 0;
};

class AdvGraphicObjectCustom2D : public AdvGraphicObjectCanvasBase {
  public:
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override { return &info != LastResource(); }
    void SetCommandArg(const StringGridRow& row) override;
    void OnEffectColorsChange(const AdvEffectColor& color) override;

  private:
    FIELDS(AdvGraphicObjectCustom2D, ())
};

}  // namespace game
