#include "game/menu/parts/PowerNumber.h"

#include "engine/data/Format.h"

namespace game {

void PowerNumber::Show(int power) {
    const auto show = [this](float now) {
        _shown = int(std::lround(now));
        _text->SetText(*Format("{0:#,0}", _shown));
    };
    _count.Kill();
    if (GetObject().IsActive() && power != _shown)
        _count = TweenTo<float>(this, float(_shown), float(power), 0.4f, show);
    else show(float(power));
}

}  // namespace game
