#include "game/play/view/Road.h"

#include "engine/render/Screen.h"
#include "game/play/StageData.h"

namespace game {

namespace {

// In units of the design, 1080 wide: where the near and the far edge lie and how wide they are.
constexpr float nearWidth = 988, farWidth = 236;
constexpr float nearAboveBottom = 372;
constexpr float farAboveCenter = 330;  // the foot of the screen in the background picture
// How steeply the eye looks down, as the depth in lane widths at which things look half as large.
constexpr float halfSizeDepth = 6.5f;

}  // namespace

void Road::Fit(Vec2 newWindow) {
    if (_window == newWindow) return;
    _window = newWindow;
    _scale = std::min(_window.x / 1080, _window.y / 1920);
    const float nearY = nearAboveBottom * _scale;
    const float farY = _window.y / 2 + farAboveCenter * _scale;
    const float lanePixels = nearWidth / StageData::LaneNum * _scale;

    // With w = 1 + y / halfSizeDepth a point shows at (center + (x - 2) * lanePixels / w, horizon - drop / w).
    const float farW = nearWidth / farWidth;
    _length = halfSizeDepth * (farW - 1);
    const float drop = (farY - nearY) / (1 - 1 / farW);
    const float horizon = nearY + drop;

    const auto perPixel = 2.f / _window;  // a window's pixels go to -1..1
    Mat4& matrix = _view.matrix;
    matrix = Mat4(0);
    const float perDepth = 1 / halfSizeDepth;
    const float sky = horizon * perPixel.y - 1;
    matrix[0] = {lanePixels * perPixel.x, 0, 0, 0};
    matrix[1] = {0, sky * perDepth, 0, perDepth};
    matrix[2] = {0, lanePixels * perPixel.y, 0, 0};
    matrix[3] = {-StageData::LaneNum / 2.f * lanePixels * perPixel.x, sky - drop * perPixel.y, 0, 1};
}

Vec2 Road::ToWindow(Vec3 point) const {
    const Vec4 at = _view.matrix * Vec4(point, 1);
    return (Vec2(at) / at.w * 0.5f + 0.5f) * _window;
}

LaneGeometry Road::TouchGeometry() const {
    const Vec2 left = ToWindow({0, 0, 0}), right = ToWindow({StageData::LaneNum, 0, 0});
    return {.screenSize = _window,
            .dpi = Screen::Current() ? Screen::Current()->Dpi() : 96,
            .originX = left.x,
            .laneWidth = (right.x - left.x) / StageData::LaneNum};
}

}  // namespace game
