#include "game/play/view/Road.h"

#include "engine/render/Screen.h"
#include "game/play/StageData.h"

namespace game {

void Road::Show(const View& camera, float laneWidth, Vec2 window) {
    _window = window;
    _scale = std::min(window.x / 1080, window.y / 1920);
    // In the scene y is up and z away.
    const Mat4 lanes({laneWidth, 0, 0, 0}, {0, 0, laneWidth, 0}, {0, laneWidth, 0, 0},
                     {-StageData::LaneNum / 2.f * laneWidth, 0, 0, 1});
    _view = camera;
    _view.matrix = camera.matrix * lanes;
}

Vec2 Road::ToWindow(Vec3 point) const {
    const Vec4 at = _view.matrix * Vec4(point, 1);
    return (Vec2(at) / at.w * 0.5f + 0.5f) * _window;
}

float Road::Reach(float way) const { return _window.x / 2 / (ToWindow({1, way, 0}).x - ToWindow({0, way, 0}).x); }

Vec2 Road::Skyline() const {
    const Vec2 left = ToWindow({0, Length, 0}), right = ToWindow({StageData::LaneNum, Length, 0});
    const float slope = (right.y - left.y) / (right.x - left.x);
    return left.y + slope * (Vec2(0, _window.x) - left.x);
}

LaneGeometry Road::TouchGeometry() const {
    const Vec2 left = ToWindow({0, 0, 0}), right = ToWindow({StageData::LaneNum, 0, 0});
    return {.screenSize = _window,
            .dpi = Screen::Current() ? Screen::Current()->Dpi() : 96,
            .originX = left.x,
            .laneWidth = (right.x - left.x) / StageData::LaneNum};
}

}  // namespace game
