#include "engine/ui/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {
std::vector<Camera*>& ActiveCameras() {
    static std::vector<Camera*> cameras;
    return cameras;
}
}  // namespace

void Camera::OnEnable() {
    auto& cameras = ActiveCameras();
    cameras.insert(std::ranges::upper_bound(cameras, _order, {}, &Camera::_order), this);
}

void Camera::OnDisable() { std::erase(ActiveCameras(), this); }

View Camera::GetView() const {
    const Transform& place = GetObject().transform;
    const Vec3 from = place.Position(), forward = place.Rotation() * Vec3(0, 0, 1),
               up = place.Rotation() * Vec3(0, 1, 0);
    View view;
    if (_perspective) {
        view = View::Perspective(from, from + forward, _fieldOfView, _target, up);
    } else {
        const Vec2 window = _target ? _target->Size() : Ui::Current().WindowSize();
        const Vec2 half = Vec2(window.x / window.y, 1) * _height * 0.5f;
        view = View::Flat({-half, half}, _target);
        view.matrix = view.matrix * glm::inverse(glm::translate(Mat4(1), from) * glm::mat4_cast(place.Rotation()));
    }
    view.matrix = glm::translate(Mat4(1), Vec3(_shift, 0)) * view.matrix;
    return view;
}

void Camera::DrawAll() {
    for (size_t i = 0; i < ActiveCameras().size(); ++i) ActiveCameras()[i]->Draw();
}

void Camera::Draw() {
    const View view = GetView();
    if (_clear) Clear(view, *_clear);
    Drawing.Raise(view);
    for (Canvas* canvas : Canvas::Active())
        if (canvas->Space() == CanvasSpace::World && !canvas->Target()) canvas->Draw(view);
}

}  // namespace engine
