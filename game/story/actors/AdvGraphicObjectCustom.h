// The kind of graphic that is an artist: FileType Custom, FileName koharu_school. Her template StoryArtist acts.
#pragma once

#include "game/story/actors/AdvGraphicObjectCharacter.h"
#include "game/story/stage/AdvGraphicObjectPrefabBase.h"
#include "game/story/stage/CanvasCrossFadeRawImage.h"
#include "game/story/stage/LetterBoxCamera.h"

namespace game {

class AdvGraphicObjectCustom : public AdvGraphicObjectPrefabBase, public AdvCrossFade {
  public:
    AdvGraphicObjectCharacter* Character() const { return _character.Get(); }

    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    bool RequiresSwapFade(const AdvGraphicInfo&) const override { return false; }  // she changes where she stands
    void ApplyScale(const AdvGraphicInfo&) override {}  // all of them stand on one ground
    void ApplyAlignment(LayoutAlignment, const AdvGraphicInfo&) override {}
    void SetCommandArg(const StringGridRow& row) override;
    void SetCommandArgDelayAdvanceNotification(const StringGridRow& row) override;
    void ChangeAnimationState(const std::string& name, float fadeTime) override;
    void OnEffectColorsChange(const AdvEffectColor& color) override;
    Vec3 Middle() const override;
    Box Shown() const override;
    bool StandsOnGround() const override { return true; }
    void OnLayerChange() override;

    void Write(BinaryWriter& writer) override;
    void Read(BinaryReader& reader) override;

  private:
    // One of the two dresses may be wider.
    class DressCrossFade : public CanvasCrossFadeRawImage {
      public:
        void Keep(const ModelView& view) { _before = view.Shown(), _neck = view.See("Neck"); }

      private:
        void RebuildVertex(Mesh& mesh) const override;

        Box _before;  // where the old one is seen
        ModelView::Seen _neck;
    };

    void LateUpdate() override;
    void OnDisable() override;
    float Side() const;
    float Ahead() const;
    void FillScreen();
    Task<> Dress(std::string costume);
    void Dissolve(const SpritePtr& before);
    FIELDS(AdvGraphicObjectCustom, ())

    Inject<ActorStage> _stage;
    Ref<AdvGraphicObjectCharacter> _character;
    Ref<LetterBoxCamera> _camera;
    std::string _costume;  // that she is to wear
    float _fadeTime = 0;   // seconds in which it comes
};

}  // namespace game
