#include "game/menu/parts/PowerNumber.h"

#include "engine/data/Format.h"

namespace game {

void PowerNumber::Show(int64_t power) {
    const auto show = [this](double now) {
        _shown = std::llround(now);
        _text->SetText(*Format("{0:#,0}", _shown));
    };
    _count.Kill();
    if (GetObject().IsActive() && power != _shown)
        _count = TweenTo<double>(this, double(_shown), double(power), 0.4f, show);
    else show(double(power));
}

}  // namespace game
