#include "game/play/view/PlayFingers.h"

#include "engine/core/Object.h"
#include "engine/core/SteadySeconds.h"
#include "engine/core/World.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

namespace {

constexpr std::string_view usualLetters = "DFJK";

// Keys take the last fingers, which hardly any hand has on the screen.
int FingerOf(size_t lane) { return InputManager::MaxFingers - 1 - int(lane); }

}  // namespace

std::string PlayFingers::GetKeyLetters() {
    const std::string letters = PlayerPrefsKeys::GetString(PlayerPrefsKeys::INGAME_KEYS);
    const bool isGood = letters.size() == usualLetters.size() &&
                        std::ranges::all_of(letters, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
    return isGood ? letters : std::string(usualLetters);
}

void PlayFingers::SetKeyLetters(std::string_view letters) {
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::INGAME_KEYS, std::string(letters), true);
}

void PlayFingers::Wake() {
    _play = GetInParent<InGameController>();
    _input = Get<InputManager>();
    World::Current().At(Phase::Input, this, [this] {
        if (!IsActiveAndEnabled() || !Screen::Current()) return;
        for (const InputEvent& event : Screen::Current()->Input()) Handle(event);
    });
}

void PlayFingers::ReadKeys() {
    const std::string letters = GetKeyLetters();
    for (size_t lane = 0; lane < letters.size(); ++lane) _keys.lanes[lane] = Key(int(Key::A) + letters[lane] - 'A');
}

void PlayFingers::Handle(const InputEvent& event) {
    const double secondsAgo = SteadySeconds() - event.time;
    _play->HearTouch(secondsAgo);
    switch (event.kind) {
        case InputEvent::FingerDown: return _input->HandleFingerDown(event.finger, event.position, secondsAgo);
        case InputEvent::FingerMove: return _input->HandleFingerMove(event.finger, event.position, secondsAgo);
        case InputEvent::FingerUp: return _input->HandleFingerUp(event.finger, event.position, secondsAgo);
        case InputEvent::KeyDown:
        case InputEvent::KeyUp:
            if (!event.repeated) HandleKey(event.key, event.kind == InputEvent::KeyDown);
            return;
        default: return;
    }
}

void PlayFingers::HandleKey(Key key, bool isPressed) {
    if (key == _keys.flick) {
        _isFlickDown = isPressed;
        for (size_t lane = 0; isPressed && lane < _isDown.size(); ++lane)
            if (_isDown[lane]) _input->HandleFlick(FingerOf(lane));
        return;
    }
    const auto found = std::ranges::find(_keys.lanes, key);
    if (found == _keys.lanes.end()) return;
    const size_t lane = size_t(found - _keys.lanes.begin());
    const LaneGeometry& lanes = _input->Geometry();
    const Vec2 place(lanes.originX + (float(lane) + 0.5f) * lanes.laneWidth, lanes.screenSize.y * 0.1f);
    _isDown[lane] = isPressed;
    if (!isPressed) return _input->HandleFingerUp(FingerOf(lane), place);
    _input->HandleFingerDown(FingerOf(lane), place);
    if (_isFlickDown) _input->HandleFlick(FingerOf(lane));
}

}  // namespace game
