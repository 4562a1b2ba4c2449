// A place in its light, in three layers that move against each other when the camera does: far away, behind the artists, and
// before them. Upright and wide windows have pictures of their own.
#pragma once

#include "engine/ui/Picture.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"
#include "game/story/stage/LetterBoxCamera.h"
#include "game/story/stage/StageGlance.h"

namespace game {

class AdvGraphicObjectPlace : public AdvGraphicObjectCanvasBase {
  public:
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    void ApplyAlignment(LayoutAlignment, const AdvGraphicInfo&) override {}  // it fills the screen
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override { return LastResource()->FileName != info.FileName; }
    void OnEffectColorsChange(const AdvEffectColor& color) override;
    void OnReplaced(float seconds) override;

  private:
    void LateUpdate() override;
    void ShowPictures();
    void ShowArrived();
    void LookForMissing();
    void Place();
    float HowCovered() const;
    FIELDS(AdvGraphicObjectPlace, ())

    struct Layer {
        Ref<Picture> picture;
        float depth;        // behind the artists, in distances from the camera to them
        SpritePtr next{};  // for a window of another shape
    };
    std::vector<Layer> _layers;
    Ref<LetterBoxCamera> _camera;
    std::string _folder;
    int _assets = 0;  // the generation that its pictures come from
    float _nearAlpha = 1, _covered = 0;
    Tween _leaving;
    Inject<StageGlance> _glance;
    StageGlance _seenWith{0};
};

}  // namespace game
