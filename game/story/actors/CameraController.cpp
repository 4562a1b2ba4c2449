#include "game/story/actors/CameraController.h"

#include <charconv>

#include "engine/core/World.h"
#include "engine/motion/Ease.h"
#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<CameraController>(); });

void CameraController::ChangeCamera(std::string_view argument, const std::vector<Ref<VirtualCamera>>& cameras,
                                    float seconds) {
    int index = -1;
    const auto [end, error] = std::from_chars(argument.data(), argument.data() + argument.size(), index);
    const bool isNumber = error == std::errc() && end == argument.data() + argument.size();
    const bool isThere = isNumber && index >= 0 && size_t(index) < cameras.size();
    _active = isThere ? cameras[size_t(index)].Get() : nullptr;
    _isOne = isThere;
    Begin(seconds);
}

void CameraController::Clear() {
    _active = nullptr, _isOne = false;
    _now.reset();
}

void CameraController::Begin(float seconds) {
    if (!_now) return;
    _from = *_now;
    _began = World::Current().time.now;
    _seconds = seconds;
}

StageView CameraController::View(float aspect) {
    constexpr float makingRoom = 0.9f;  // seconds
    const bool hasLeft = _isOne && !_active;  // whom she was looked at with
    if (hasLeft || _version != _stage->Version()) {
        // Who comes first finds the camera there.
        if (_stage->Actors().size() <= 1 && _version < 0) _now.reset();
        else if (!_active) Begin(makingRoom);
        _isOne = bool(_active);
        _version = _stage->Version();
    }
    const float passed = float(World::Current().time.now - _began);
    const StageView goal = Goal(aspect);
    if (!_now || passed >= _seconds) _now = goal;
    else _now = _from.Towards(goal, Eased(Ease::InOutCubic, passed / _seconds));
    return *_now;
}

CameraController::Parallax CameraController::ParallaxAt(float behind, float aspect) {
    const StageView view = View(aspect);
    // Three artists need the widest view: the place fills it.
    const StageView calm = ActorStage::ViewOf(3, 1.3f, aspect);
    Parallax moved;
    const float size = calm.seen / calm.Distance() * (calm.Distance() + behind);
    const float now = view.seen / view.Distance() * (view.Distance() + behind);
    moved.scale = std::max(size / now, 1.f);
    // Where the look goes through that plane.
    const Vec3 way = (view.at - view.eye) / view.Distance();
    const Vec2 through = Vec2(view.at) + Vec2(way) * behind;
    moved.shift = (Vec2(calm.at) - through) / now;
    const float room = (moved.scale - 1) / 2;
    moved.shift = glm::clamp(moved.shift, Vec2(-room * aspect, -room), Vec2(room * aspect, room));
    return moved;
}

}  // namespace game
