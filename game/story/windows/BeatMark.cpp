#include "game/story/windows/BeatMark.h"

#include <numbers>

#include "engine/core/World.h"

namespace game {

void BeatMark::Build(Mesh& mesh) {
    constexpr int bars = 3;
    constexpr double secondsPerBeat = 0.9;
    const Box area = GetObject().transform.Rect();
    const float width = area.Size().x / (2 * bars - 1);
    const double beat = World::Current().time.now / secondsPerBeat;
    for (int i = 0; i < bars; ++i) {
        const double phase = 2 * std::numbers::pi * (beat - i * 0.18);
        const float height = area.Size().y * float(0.62 + 0.38 * std::sin(phase));
        const Vec2 corner{area.min.x + float(2 * i) * width, area.min.y};
        mesh.AddBox({corner, corner + Vec2(width, height)}, {.color = GetColor(), .lower = {}, .radius = width / 2});
    }
}

}  // namespace game
