// The face test: buttons turn the eyes and change the expression of a model.
#pragma once

#include "game/characters/EyeBlink2.h"
#include "game/characters/EyeLook.h"
#include "game/characters/FacialExpression.h"
#include "game/menu/debug/ToolView.h"

namespace game {

class M91_01View : public ToolView {
    Ref<EyeBlink2> _eyeBlink2;
    Ref<EyeLook> _eyeLook;
    Ref<FacialExpression> _facialExpression;
    FIELDS(M91_01View, (ToolView), _eyeBlink2, _eyeLook, _facialExpression)
    METHODS(M91_01View, ToolView, OnClickAhead, OnClickLeft, OnClickRight, OnClickSmile, OnClickAngry)

    Task<> Start() override;
    Task<> PlaceBystander();

    void OnClickAhead() { Look("c"); }
    void OnClickLeft() { Look("l"); }
    void OnClickRight() { Look("r"); }
    void OnClickSmile() { Express("smile_04"); }
    void OnClickAngry() { Express("angry_01"); }
    void Look(std::string_view direction);
    void Express(std::string_view type);
};

}  // namespace game
