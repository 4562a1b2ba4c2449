// The kind of graphic that shows diced pictures: FileType Dicing, the pattern in the column SubFileName. Patterns of one
// size dissolve into each other.
#pragma once

#include "game/story/actors/DicingImage.h"
#include "game/story/actors/EyeBlinkBase.h"
#include "game/story/actors/LipSynch2d.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"
#include "game/story/stage/CanvasCrossFadeRawImage.h"

namespace game {

class AdvGraphicObjectDicing : public AdvGraphicObjectCanvasBase, public AdvCrossFade {
  public:
    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    void ChangePattern(const std::string& name) override { _image->ChangePattern(name); }
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override { return !CanCrossFade(info); }
    void OnEffectColorsChange(const AdvEffectColor& color) override;

  private:
    // In the atlas, what two patterns have in the same place lies apart.
    class PatternCrossFade : public CanvasCrossFadeRawImage {
      public:
        const DicingTextureData* before = nullptr;

      private:
        void RebuildVertex(Mesh& mesh) const override;
    };

    bool CanCrossFade(const AdvGraphicInfo& info) const;
    FIELDS(AdvGraphicObjectDicing, ())
    METHODS(AdvGraphicObjectDicing, AdvGraphicObjectCanvasBase, ChangePattern)  // for clips

    Ref<DicingImage> _image;
};

}  // namespace game
