#include "game/play/view/RoadText.h"

#include "engine/render/Screen.h"
#include "engine/text/TextLayout.h"
#include "game/play/view/PlayFingers.h"

namespace game {

const PerJudgement<Color> RoadText::Colors = {Color::Hex(0xFFD75E), Color::Hex(0x46D3FF), Color::Hex(0x8DF2B4),
                                              Color::Hex(0xB39DDB), Color::Hex(0xFF6B8B)};

void RoadText::Fit(float scale) {
    if (_scale == scale && _generation == TextLayout::Generation()) return;
    _scale = scale;
    const auto make = [&](Mesh& mesh, std::string_view text, float size, const Color& color, float outline = 5) {
        TextStyle style;
        style.weight = 900;
        style.slant = 0.2f;  // as all that is won leans in this game
        style.size = size * scale;
        style.color = Color::Hex(0xFFFFFF);
        style.lower = color;
        style.align = TextAlign::Center;
        style.anchor = TextAnchor::Middle;
        style.wraps = false;
        style.outline = outline * scale;
        style.outlineColor = Color::Hex(0x15143A, 0.9f);
        TextLayout layout;
        layout.Set(text, style, {Vec2(-250, -100) * scale, Vec2(250, 100) * scale});
        mesh.Clear();
        layout.AddTo(mesh);
        return layout.Size().x;
    };
    make(judgements._perfect, "PERFECT", 40, Colors._perfect);
    make(judgements._great, "GREAT", 46, Colors._great);
    make(judgements._good, "GOOD", 46, Colors._good);
    make(judgements._bad, "BAD", 46, Colors._bad);
    make(judgements._miss, "MISS", 46, Colors._miss);
    make(timings[size_t(JudgeTiming::Fast)], "FAST", 28, Color::Hex(0x46D3FF));
    make(timings[size_t(JudgeTiming::Late)], "LATE", 28, Color::Hex(0xFF8FA3));
    make(combo, "COMBO", 34, Color::Hex(0xFFC43D));
    make(ready, "READY", 120, Color::Hex(0xFFC43D), 8);
    for (size_t digit = 0; digit < _digits.size(); ++digit)
        _digitWidth = make(_digits[digit], std::to_string(digit), 150, Color::Hex(0xFFC43D), 8);
    const std::string letters = PlayFingers::GetKeyLetters();
    for (size_t lane = 0; Screen::Current()->HasKeys() && lane < keys.size(); ++lane)
        make(keys[lane], letters.substr(lane, 1), 40, Color::Hex(0x59C8FF));
    _generation = TextLayout::Generation();
}

void RoadText::AddNumber(Painter& painter, int number, Vec2 middle, float size, const Color& tint) const {
    int digits = 1;
    for (int rest = number; rest >= 10; rest /= 10) ++digits;
    const float step = _digitWidth * 0.98f * size;
    middle.x += step * float(digits - 1) / 2;
    for (; digits > 0; --digits, number /= 10, middle.x -= step)
        painter.Add(_digits[size_t(number % 10)], middle, size, tint);
}

}  // namespace game
