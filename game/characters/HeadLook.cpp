#include "game/characters/HeadLook.h"

#include "engine/core/Chance.h"
#include "engine/core/World.h"
#include "engine/ui/Ui.h"

namespace game {

void HeadLook::Author() {
    const auto views = GetObject().GetInChildren<ModelView>(true);
    _view = views.empty() ? nullptr : views.front();
    _eyeLook = Get<EyeLook>();
}

void HeadLook::Wake() {
    if (!_followsFinger || !Ui::Exists()) return;
    Ui::Current().Touched.Subscribe(this, [this](const InputEvent& event) {
        constexpr float interest = 1.6f;  // seconds after the finger has gone
        if (event.kind == InputEvent::FingerDown || event.kind == InputEvent::FingerMove) _target = event.position;
        _forgets = interest;
    });
}

Vec2 HeadLook::Wanted() const {
    if (_way) return *_way;
    if (!_target || !_view) return _glance;
    const Vec2 head = _view->WindowPlaceOf("Head");
    constexpr float far = 0.45f;  // of the window's height: as far as anybody looks aside
    return glm::clamp((*_target - head) / (Ui::Current().WindowSize().y * far), Vec2(-1), Vec2(1));
}

void HeadLook::Wander(float seconds) {
    if ((_untilGlance -= seconds) > 0) return;
    const auto draw = [](float from, float to) { return std::uniform_real_distribution(from, to)(Chance()); };
    const bool looksAway = _glance == Vec2(0);
    _glance = looksAway ? Vec2(draw(0.3f, 0.7f) * (draw(0, 1) < 0.5f ? -1 : 1), draw(-0.3f, 0.45f)) : Vec2(0);
    _untilGlance = looksAway ? draw(0.6f, 1.5f) : draw(2.5f, 6);
}

void HeadLook::Arrive() {
    _gaze = Wanted();
    _head.Arrive(_withHead ? _gaze : Vec2(0));
    Update();
}

void HeadLook::Update() {
    const float seconds = World::Current().time.delta;
    if (_target && (_forgets -= seconds) < 0) _target.reset();
    if (_followsFinger) Wander(seconds);
    const Vec2 wanted = Wanted();
    constexpr float quick = 24, slow = 6.5f;
    _gaze += (wanted - _gaze) * std::min(seconds * quick, 1.f);
    _head.Follow(_withHead ? wanted : Vec2(0), seconds, slow);
    if (!_view) return;
    const Vec2 way = _head.now * _effect;
    const auto turn = [&](const char* bone, float aside, float up) {
        _view->Turn(bone, glm::angleAxis(glm::radians(-aside * way.x), Vec3(0, 1, 0)) *
                              glm::angleAxis(glm::radians(up * way.y), Vec3(1, 0, 0)));
    };
    // Up and down it's mostly the eyes that go: a bowed head scowls from under its brows, a raised one is all chin.
    turn("Head", 20, 6.6f);
    turn("Neck", 9, 2.4f);
    turn("chest", 6, 2);
    // The head takes over what the eyes have begun.
    Vec2 left = _gaze - _head.now * 0.45f;
    left.y *= left.y < 0 ? 3.5f : 1.4f;
    constexpr float visible = 0.004f;
    if (!_eyeLook || (_shownGaze && glm::length(left - *_shownGaze) < visible)) return;
    _shownGaze = left;
    _eyeLook->SetGaze(left);
}

}  // namespace game
