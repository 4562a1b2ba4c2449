// The kind of graphic that is an artist: FileType Custom, FileName koharu_school. Her template StoryArtist acts.
#pragma once

#include "game/story/actors/AdvGraphicObjectCharacter.h"
#include "game/story/stage/AdvGraphicObjectPrefabBase.h"
#include "game/story/stage/LetterBoxCamera.h"

namespace game {

class AdvGraphicObjectCustom : public AdvGraphicObjectPrefabBase {
  public:
    AdvGraphicObjectCharacter* Character() const { return _character.Get(); }

    void Init(AdvGraphicObject& parent) override;
    void TakeOver(const AdvGraphicBase& before) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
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
    void LateUpdate() override;
    void OnDisable() override;
    float Side() const;
    float Ahead() const;
    void FillScreen();
    Task<> Appear(std::string label, std::string costume, float fadeTime);
    FIELDS(AdvGraphicObjectCustom, ())

    Inject<ActorStage> _stage;
    Ref<AdvGraphicObjectCharacter> _character;
    Ref<LetterBoxCamera> _camera;
};

}  // namespace game
