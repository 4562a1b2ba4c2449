#include "game/story/actors/CameraController.h"

#include <charconv>

#include "engine/core/World.h"
#include "engine/motion/Ease.h"
#include "game/story/StoryInstaller.h"
#include "game/story/actors/AdvGraphicObjectCharacter.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<CameraController>(); });

// Artists ask for the view. When the last one has left, the place is still on its way back.
CameraController::CameraController() {
    World::Current().At(Phase::Motion, this, [this] {
        if (_now) View(_aspect);
    });
}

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

int CameraController::IndexOf(const std::vector<Ref<VirtualCamera>>& cameras) const {
    const auto found = std::ranges::find(cameras, _active);
    return !_active || found == cameras.end() ? -1 : int(found - cameras.begin());
}

void CameraController::Clear() {
    _now.reset();
    _seconds = 0;
    _lean.Arrive(0);
    *_glance = {};
}

void CameraController::Begin(float seconds) {
    if (!_now) return;
    _from = *_now;
    _began = World::Current().time.now;
    _seconds = seconds;
}

// A close view comes nearer still, hardly seen; that of all leans to whoever speaks.
StageView CameraController::Goal(float aspect, float passed) {
    constexpr float nearer = 0.06f, longest = 12, most = 0.16f, slow = 1.6f;
    const Time& time = World::Current().time;
    if (std::exchange(_leant, time.now) != time.now) {  // every artist asks
        const AdvGraphicObjectCharacter* speaker = _stage->Find(_page->characterLabel);
        _lean.Follow(speaker && !_active ? speaker->Place().x * most : 0, time.delta, slow);
    }
    StageView view = _active ? _active->View(aspect) : _stage->ViewOfAll(aspect);
    if (_active) view.seen *= 1 - nearer * Eased(Ease::InOutSine, std::min(passed / longest, 1.f));
    else view.at.x += _lean.now, view.eye.x += _lean.now;
    return view;
}

StageView CameraController::View(float aspect) {
    constexpr float makingRoom = 0.9f;  // seconds
    _aspect = aspect;
    const bool hasLeft = _isOne && !_active;  // whom she was looked at with
    if (hasLeft || _version != _stage->Version()) {
        // Who comes onto an empty stage finds the camera there.
        if (std::exchange(_opening, _stage->Opening()) != _stage->Opening()) Clear();
        else if (!_active) Begin(makingRoom);
        _isOne = bool(_active);
        _version = _stage->Version();
    }
    const float passed = float(World::Current().time.now - _began);
    const StageView goal = Goal(aspect, passed);
    if (!_now || passed >= _seconds) _now = goal;
    else _now = _from.Towards(goal, Eased(Ease::InOutCubic, passed / _seconds));
    const StageView calm = ActorStage::ViewOfPlace(aspect);
    *_glance = {calm.Distance() / _now->Distance(), Vec2(_now->at - calm.at) / calm.seen};
    return *_now;
}

}  // namespace game
