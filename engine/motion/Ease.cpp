#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

float Power(float t, int exponent) {
    float result = t;
    while (--exponent > 0) result *= t;
    return result;
}
float Out(float t, int exponent) { return 1 - Power(1 - t, exponent); }
float InOut(float t, int exponent) {
    return t < 0.5f ? Power(2 * t, exponent) / 2 : 1 - Power(2 - 2 * t, exponent) / 2;
}

float Back(float t) {
    constexpr float overshoot = 1.70158f;
    return t * t * ((overshoot + 1) * t - overshoot);
}

float Bounce(float t) {
    constexpr float strength = 7.5625f, span = 2.75f;
    if (t < 1 / span) return strength * t * t;
    const float middle = t < 2 / span ? 1.5f : t < 2.5f / span ? 2.25f : 2.625f;
    const float height = t < 2 / span ? 0.75f : t < 2.5f / span ? 0.9375f : 0.984375f;
    t -= middle / span;
    return strength * t * t + height;
}

}  // namespace

float Eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::InQuad: return Power(t, 2);
        case Ease::OutQuad: return Out(t, 2);
        case Ease::InOutQuad: return InOut(t, 2);
        case Ease::InCubic: return Power(t, 3);
        case Ease::OutCubic: return Out(t, 3);
        case Ease::InOutCubic: return InOut(t, 3);
        case Ease::OutQuint: return Out(t, 5);
        case Ease::InOutQuint: return InOut(t, 5);
        case Ease::InSine: return 1 - std::cos(t * pi / 2);
        case Ease::OutSine: return std::sin(t * pi / 2);
        case Ease::InOutSine: return (1 - std::cos(t * pi)) / 2;
        case Ease::OutExpo: return 1 - std::exp2(-10 * t);
        case Ease::InBack: return Back(t);
        case Ease::OutBack: return 1 - Back(1 - t);
        case Ease::OutElastic: return std::exp2(-10 * t) * std::sin((t * 10 - 0.75f) * 2 * pi / 3) + 1;
        case Ease::OutBounce: return Bounce(t);
    }
    return t;
}

}  // namespace engine
