#include "engine/ui/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {
// From back to front.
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

void Camera::SetOrder(int order) {
    if (_order == order) return;
    OnDisable();
    _order = order;
    if (IsActiveAndEnabled()) OnEnable();
}

View Camera::GetView() const {
    constexpr float nearest = 0.1f, farthest = 10000;
    const Transform& place = GetObject().transform;
    const Vec2 whole = _target ? _target->Size() : Ui::Current().WindowSize();
    const Box area{glm::round(Vec2(_part) * whole), glm::round(Vec2(_part.z, _part.w) * whole)};
    const float aspect = area.Size().x / std::max(area.Size().y, 1.0f);
    const Vec2 half = Vec2(aspect, 1) * _height * 0.5f;
    const Mat4 lens = _perspective ? glm::perspectiveLH_NO(glm::radians(_fieldOfView), aspect, nearest, farthest)
                                   : glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, -farthest, farthest);
    const Mat4 eye = glm::translate(Mat4(1), place.Position()) * glm::mat4_cast(place.Rotation());
    return {.matrix = glm::translate(Mat4(1), Vec3(_shift, 0)) * lens * glm::inverse(eye),
            .target = _target,
            .area = area == Box{{0, 0}, whole} ? Box() : area};
}

void Camera::DrawAll() {
    for (size_t i = 0; i < ActiveCameras().size(); ++i) ActiveCameras()[i]->Draw();
}

void Camera::Draw() {
    const View view = GetView();
    if (_clear) Clear(view, *_clear);
    Drawing.Raise(view);
    DrawCanvases(view, [](const Canvas&) { return Color(); });
    Drawn.Raise(view);
    const auto& components = GetObject().Components();
    for (const bool isCover : {false, true})
        for (size_t i = 0; i < components.size(); ++i) {
            auto* effect = dynamic_cast<CameraEffect*>(components[i].get());
            if (effect && effect->IsCover() == isCover && components[i]->IsActiveAndEnabled())
                effect->Render(isCover ? nullptr : Grab(view), view);
        }
}

void Camera::DrawCanvases(const View& view, const std::function<Color(const Canvas&)>& tintOf) const {
    for (Canvas* canvas : Canvas::Active())
        if (IsSeen(*canvas)) canvas->Draw(view, tintOf(*canvas));
}

bool Camera::IsSeen(const Canvas& canvas) const {
    return canvas.Space() == CanvasSpace::World && !canvas.Target() && Sees(canvas.GetObject().layer);
}

namespace {
// Where the finger's line of sight meets the canvas: in the world, without depth.
std::optional<Vec2> FindOn(const Canvas& canvas, const View& view, Vec2 point) {
    const Mat4& place = canvas.GetObject().transform.WorldMatrix();
    const glm::dmat4 toCanvas = glm::inverse(glm::dmat4(view.matrix * place));
    const auto onLine = [&](double depth) {
        const glm::dvec4 at = toCanvas * glm::dvec4(point, depth, 1);
        return glm::dvec3(at) / at.w;
    };
    const glm::dvec3 nearest = onLine(-1), farthest = onLine(1);
    const double way = nearest.z / (nearest.z - farthest.z);
    if (!(way >= 0 && way <= 1)) return {};  // behind the eye, or seen from its edge
    return Vec2(place * Vec4(glm::mix(nearest, farthest, way), 1));
}
}  // namespace

void Camera::FindHits(Vec2 point, std::vector<CanvasItem*>& hits) {
    const auto& canvases = Canvas::Active();
    for (size_t i = ActiveCameras().size(); i-- > 0;) {
        const Camera& camera = *ActiveCameras()[i];
        const View view = camera.GetView();
        const Box area = view.area == Box() ? Box{{0, 0}, Ui::Current().WindowSize()} : view.area;
        if (view.target || !area.Contains(point)) continue;
        const Vec2 share = (point - area.min) / area.Size() * 2.0f - 1.0f;
        for (size_t k = canvases.size(); k-- > 0;)
            if (camera.IsSeen(*canvases[k]))
                if (const auto place = FindOn(*canvases[k], view, share)) canvases[k]->FindHits(*place, hits);
    }
}

}  // namespace engine
