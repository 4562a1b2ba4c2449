#include "game/story/actors/VirtualCamera.h"

namespace game {

StageView StageView::Towards(const StageView& other, float share) const {
    return {glm::mix(eye, other.eye, share), glm::mix(at, other.at, share), glm::mix(seen, other.seen, share)};
}

Mat4 StageView::Matrix(float aspect) const {
    return glm::perspectiveLH_NO(2 * std::atan(seen * 0.5f / Distance()), aspect, 0.1f, 40.0f) *
           glm::lookAtLH(eye, at, Vec3(0, 1, 0));
}

StageView VirtualCamera::View(float aspect) const {
    const Vec3 target = _target ? _target->transform.Position() : Vec3(0, 1.3f, 0);
    // Who stands on the right looks to the left: there the camera stands on the other side of her, too.
    const Vec3 side(target.x > 0.05f ? -1 : 1, 1, 1);
    const Vec3 middle = target + side * Vec3(_shift, 0);
    const float further = std::max(1.f, _across / (_seen * aspect));
    return {middle + side * _from * further, middle, _seen * further};
}

}  // namespace game
