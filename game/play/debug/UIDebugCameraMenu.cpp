#include "game/play/debug/UIDebugCameraMenu.h"

namespace game {

Task<> UIDebugCameraMenu::Start() {
    const Transform& eye = _mainCamera->GetObject().transform;
    const Vec3 place = eye.LocalPosition(), angles = eye.LocalAngles();
    for (const auto& [adjuster, value] : {std::pair(_positionXAdjuster, place.x),
                                          {_positionYAdjuster, place.y},
                                          {_positionZAdjuster, place.z},
                                          {_rotationXAdjuster, angles.x},
                                          {_rotationYAdjuster, angles.y},
                                          {_rotationZAdjuster, angles.z}}) {
        adjuster->UpdateValue(value);
        adjuster->OnChangedValueEvent.Subscribe(this, [this](float) { MoveCamera(); });
    }
    return {};
}

void UIDebugCameraMenu::MoveCamera() {
    Transform& eye = _mainCamera->GetObject().transform;
    eye.SetLocalPosition(
        {_positionXAdjuster->CurrentValue, _positionYAdjuster->CurrentValue, _positionZAdjuster->CurrentValue});
    eye.SetLocalAngles(
        {_rotationXAdjuster->CurrentValue, _rotationYAdjuster->CurrentValue, _rotationZAdjuster->CurrentValue});
    _mainCamera->UpdateBackGround();
}

}  // namespace game
