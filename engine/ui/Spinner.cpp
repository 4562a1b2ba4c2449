#include "engine/ui/Spinner.h"

#include <numbers>

#include "engine/core/World.h"

namespace engine {

namespace {
constexpr int dots = 8;
constexpr double secondsPerTurn = 0.9;
}  // namespace

void Spinner::Update() {
    const int step = int(World::Current().time.unscaledNow / secondsPerTurn * dots) % dots;
    GetObject().transform.SetAngle(-360.f * float(step) / dots);
}

void Spinner::Build(Mesh& mesh) {
    const Box area = GetObject().transform.Rect();
    const float reach = std::min(area.Size().x, area.Size().y) / 2, size = reach * 0.34f;
    for (int i = 0; i < dots; ++i) {
        const float angle = -2 * std::numbers::pi_v<float> * float(i) / dots;
        const Vec2 center = area.Center() + Vec2(std::cos(angle), std::sin(angle)) * (reach - size / 2);
        const Color color = GetColor();
        mesh.AddBox({center - size / 2, center + size / 2},
                    {.color = color.WithAlpha(color.a * float(i + 1) / dots), .lower = {}, .radius = size / 2});
    }
}

}  // namespace engine
