// The face test, for makers: `./play --scene M91_01`. Buttons turn the eyes and change the expression of a model.
#pragma once

#include "engine/ui/Button.h"
#include "game/app/SceneView.h"
#include "game/characters/EyeBlink2.h"
#include "game/characters/EyeLook.h"
#include "game/characters/FacialExpression.h"
#include "game/menu/debug/FaceTestModel.h"

namespace game {

class M91_01View : public ScreenView<FaceTestModel> {
    Ref<Button> _buttonReturn;
    Ref<EyeBlink2> _eyeBlink2;
    Ref<EyeLook> _eyeLook;
    Ref<FacialExpression> _facialExpression;
    Ref<Button> _buttonLookCenter, _buttonLookLeft, _buttonLookRight;
    Ref<Button> _buttonFacialExpressionSmile, _buttonFacialExpressionAngry;
    FIELDS(M91_01View, (SceneView), _buttonReturn, _eyeBlink2, _eyeLook, _facialExpression, _buttonLookCenter,
           _buttonLookLeft, _buttonLookRight, _buttonFacialExpressionSmile, _buttonFacialExpressionAngry)

    Task<> Start() override;
    void PlatformOnAnimInCompleted() override { _model->FadeInAsync(0.5f); }
    Task<> PlaceBystander();
    void Look(std::string_view direction);
    void Express(std::string_view type);
};

}  // namespace game
