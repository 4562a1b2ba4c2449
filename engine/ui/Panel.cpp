#include "engine/ui/Panel.h"

#include "engine/core/Log.h"
#include "engine/scene/Theme.h"

namespace engine {

void ReadText(Corners& value, std::string_view text) {
    const auto numbers = ReadNumbers(text, 1, 4);
    if (numbers.size() != 1 && numbers.size() != 4) throw std::runtime_error("a radius takes 1 or 4 numbers");
    value = numbers.size() == 1 ? Corners(numbers[0]) : Corners(numbers[3], numbers[2], numbers[1], numbers[0]);
}

void Panel::SetRadius(Corners radius) {
    _radius = radius;
    MarkChanged();
}

void Panel::SetLower(std::optional<Color> lower) {
    _lower = lower;
    MarkChanged();
}

void Panel::Build(Mesh& mesh) {
    const Box area = GetObject().transform.Rect();
    const float most = std::min(area.Size().x, area.Size().y) / 2;
    if (most <= 0) return;
    const Corners radius(std::min(_radius.lowerLeft, most), std::min(_radius.lowerRight, most),
                         std::min(_radius.upperRight, most), std::min(_radius.upperLeft, most));
    if (_shadow > 0) {
        const Color color = _shadowColor ? *_shadowColor : Theme::Get().FindColor("shadow");
        mesh.AddBox({area.min + _shadowPos, area.max + _shadowPos},
                    {.color = color.WithAlpha(color.a * GetColor().a), .lower = {}, .radius = radius, .softness = _shadow});
    }
    const bool onlyRing = _border > 0 && !_borderColor;
    mesh.AddBox(area, {.color = GetColor(), .lower = _lower, .radius = radius, .border = onlyRing ? _border : 0,
                       .softness = _soft, .glow = _glow});
    if (_border > 0 && _borderColor) mesh.AddBox(area, {.color = *_borderColor, .lower = {}, .radius = radius, .border = _border});
}

}  // namespace engine
