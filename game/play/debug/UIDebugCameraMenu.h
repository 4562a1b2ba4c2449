// Moves and turns the eye of the play.
#pragma once

#include "game/play/debug/PlayPanel.h"
#include "game/play/debug/UIDebugParamAdjuster.h"
#include "game/play/view/InGameCameraController.h"

namespace game {

class UIDebugCameraMenu : public PlayPanel {
    Task<> Start() override;
    void MoveCamera();

    Ref<InGameCameraController> _mainCamera;
    Ref<UIDebugParamAdjuster> _positionXAdjuster, _positionYAdjuster, _positionZAdjuster;
    Ref<UIDebugParamAdjuster> _rotationXAdjuster, _rotationYAdjuster, _rotationZAdjuster;  // degrees
    FIELDS(UIDebugCameraMenu, (), _mainCamera, _positionXAdjuster, _positionYAdjuster, _positionZAdjuster,
           _rotationXAdjuster, _rotationYAdjuster, _rotationZAdjuster)
};

}  // namespace game
