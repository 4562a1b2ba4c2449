#include "game/play/view/InGameCameraController.h"

#include <glm/gtc/matrix_transform.hpp>

namespace game {

namespace {

// In units of the design, 1080 wide, where the eye's object stands as the scene places it: a lane's width at the
// judgement line, and how far below the horizon that line shows.
constexpr float LanePixels = 247, LineBelowHorizon = 1206;
constexpr float LineAboveBottom = 372;
constexpr float EyeBehindLine = 6.5f;  // lanes
// Of a window's height that the design doesn't need, this part goes below the line: thumbs reach no higher.
constexpr float SpareBelow = 0.3f;

}  // namespace

void InGameCameraController::Wake() { _play = GetInParent<InGameController>(); }

void InGameCameraController::Look(Vec2 window, Road& road) {
    const float scale = std::min(window.x / 1080, window.y / 1920);
    const float line = LineAboveBottom * scale + SpareBelow * (window.y - 1920 * scale);
    const float horizon = line + LineBelowHorizon * scale;
    _mainCamera->SetFieldOfView(2 * glm::degrees(std::atan(window.y / 2 / (LanePixels * EyeBehindLine * scale))));
    _mainCamera->SetShift({0, 2 * horizon / window.y - 1});
    road.Show(_mainCamera->GetView(), _play->LaneWidth(), window);
}

View InGameCameraController::BackGroundView() const {
    View view = _mainCamera->GetView();
    const float unit = _play->LaneWidth() / LanePixels * (EyeBehindLine + Road::Length) / EyeBehindLine;
    view.matrix = glm::scale(view.matrix * _backGround->transform.WorldMatrix(), Vec3(unit));
    // All of that is equally far away. Said so, it is as cheap to draw as a menu.
    view.matrix[2] = {};
    view.matrix /= std::abs(view.matrix[3][3]);
    return view;
}

void InGameCameraController::UpdateBackGround() {
    if (_backGround) _backGround->transform.SetRotation(GetObject().transform.Rotation());
}

}  // namespace game
