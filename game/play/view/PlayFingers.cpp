#include "game/play/view/PlayFingers.h"

#include "engine/core/Object.h"
#include "engine/core/SteadySeconds.h"
#include "engine/core/World.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

namespace {

constexpr std::string_view UsualLetters = "DFJK";

// Keys take the last fingers, which hardly any hand has on the screen.
int FingerOf(size_t lane) { return InputManager::MaxFingers - 1 - int(lane); }

}  // namespace

std::string PlayFingers::GetKeyLetters() {
    const std::string letters = PlayerPrefsKeys::GetString(PlayerPrefsKeys::INGAME_KEYS);
    const bool isGood = letters.size() == UsualLetters.size() &&
                        std::ranges::all_of(letters, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
    return isGood ? letters : std::string(UsualLetters);
}

void PlayFingers::SetKeyLetters(std::string_view letters) {
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::INGAME_KEYS, std::string(letters), true);
}

void PlayFingers::Wake() {
    play = GetInParent<InGameController>();
    input = Get<InputManager>();
    World::Current().At(Phase::Input, this, [this] {
        if (!IsActiveAndEnabled() || !Screen::Current()) return;
        for (const InputEvent& event : Screen::Current()->Input()) Handle(event);
    });
}

void PlayFingers::ReadKeys() {
    const std::string letters = GetKeyLetters();
    for (size_t lane = 0; lane < letters.size(); ++lane) keys.lanes[lane] = Key(int(Key::A) + letters[lane] - 'A');
}

void PlayFingers::Handle(const InputEvent& event) {
    play->HearTouch(SteadySeconds() - event.time);
    switch (event.kind) {
        case InputEvent::FingerDown: return input->HandleFingerDown(event.finger, event.position);
        case InputEvent::FingerMove: return input->HandleFingerMove(event.finger, event.position);
        case InputEvent::FingerUp: return input->HandleFingerUp(event.finger, event.position);
        case InputEvent::KeyDown:
        case InputEvent::KeyUp:
            if (!event.repeated) HandleKey(event.key, event.kind == InputEvent::KeyDown);
            return;
        default: return;
    }
}

void PlayFingers::HandleKey(Key key, bool isPressed) {
    if (key == keys.flick) {
        isFlickDown = isPressed;
        for (size_t lane = 0; isPressed && lane < isDown.size(); ++lane)
            if (isDown[lane]) input->HandleFlick(FingerOf(lane));
        return;
    }
    const auto found = std::ranges::find(keys.lanes, key);
    if (found == keys.lanes.end()) return;
    const size_t lane = size_t(found - keys.lanes.begin());
    const LaneGeometry& lanes = input->Geometry();
    const Vec2 place(lanes.originX + (float(lane) + 0.5f) * lanes.laneWidth, lanes.screenSize.y * 0.1f);
    isDown[lane] = isPressed;
    if (!isPressed) return input->HandleFingerUp(FingerOf(lane), place);
    input->HandleFingerDown(FingerOf(lane), place);
    if (isFlickDown) input->HandleFlick(FingerOf(lane));
}

}  // namespace game
