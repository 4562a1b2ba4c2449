// The expression on a face: each one fades over into the next, and leaves the mouth to speech while that goes on.
//
//   _expression->SetExpression("smile_04");
//   _expression->SetExpression("off");
#pragma once

#include "game/characters/ExpressionBlendState.h"

namespace game {

class FacialExpression : public Component {
  public:
    static constexpr float FadeTime = 0.1f;  // seconds

    // By the name of a face set; any other name clears the face.
    void SetExpression(std::string_view type);
    // The mouth belongs to whoever moves the lips until LipSyncOff.
    void LipSyncOn();
    void LipSyncOff(float fadeTime);
    // The shape of the eyes that is there or on its way, and of those that it takes over from; -1: at rest.
    int Eyes() const { return EyesOf(_current); }
    int EyesBefore() const { return _leaving.empty() ? -1 : EyesOf(_leaving.back()); }
    // The shape of the mouth that others move meanwhile, and how far it goes; none while nobody speaks.
    std::pair<int, float> LentMouth() const;
    // The way there is over.
    void Arrive() {
        _fade.Stop();
        _fade = StartRoutine(Fade(0));
    }
    void Reset();

  private:
    void Author() override { Reset(); }
    void OnEnable() override { Arrive(); }  // at what was asked of her while she was away
    static int EyesOf(const ExpressionBlendState& state) { return state.CurrentSet ? state.CurrentSet->Eye() : -1; }
    // None without a mesh, too.
    Face* GetFace() const { return _face && _face->FaceMesh() ? _face.Get() : nullptr; }
    void BeginFade(const Face& face, std::optional<FaceSet> set, float seconds);
    Routine Fade(float seconds);

    Ref<Face> _face;
    FIELDS(FacialExpression, (), _face)

    ExpressionBlendState _current;
    std::vector<ExpressionBlendState> _leaving;  // who changes quickly still has something of several
    RoutineHandle _fade;
    bool _isLipSyncOn = false;
};

}  // namespace game
