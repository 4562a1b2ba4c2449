// Turns the eyes, as the player sees it: "l" is the left side of the screen.
#pragma once

#include "game/characters/Face.h"

namespace game {

enum class LookDirection { Center, Right, Left, Up, Down, UpperRight, UpperLeft, LowerRight, LowerLeft };

class EyeLook : public Component {
  public:
    static constexpr float BlendTime = 0.1f;  // seconds
    static constexpr float LookWeight = 100;

    // "r", "l", "u", "d", "ur", "ul", "dr", "dl"; anything else is straight ahead.
    void SetDirection(std::string_view code);
    // Anywhere between, and at once: to the right and up, -1..1.
    void SetGaze(Vec2 gaze);
    void Reset();

    static LookDirection DirectionOf(std::string_view code);

  private:
    void Author() override { Reset(); }
    struct Target {
        int shape;
        float start, target;
    };
    Routine Blend();

    Ref<Face> _face;
    FIELDS(EyeLook, (), _face)

    std::vector<Target> _targets;
    RoutineHandle _blend;
};

}  // namespace game
