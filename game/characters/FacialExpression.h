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
    // The expression on the face is made with this shape.
    bool Uses(int shape) const { return _current.CurrentSet && _current.CurrentSet->Eye() == shape; }
    void Reset();

  private:
    void Author() override { Reset(); }
    // None without a mesh, too.
    Face* GetFace() const { return _face && _face->FaceMesh() ? _face.Get() : nullptr; }
    void BeginFade(RoutineHandle& fade, float seconds);
    Routine Fade(float seconds);

    Ref<Face> _face;
    FIELDS(FacialExpression, (), _face)

    ExpressionBlendState _current, _previous;
    RoutineHandle _expressionFade, _lipSyncFade;
    bool _isLipSyncOn = false;
};

}  // namespace game
