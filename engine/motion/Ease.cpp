#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// The curves that speed up; the others are their mirror images.

template <int exponent>
float Power(float t) {
    float result = t;
    for (int i = 1; i < exponent; ++i) result *= t;
    return result;
}

float Sine(float t) { return 1 - std::cos(t * pi / 2); }
float Expo(float t) { return std::exp2(10 * (t - 1)); }
float Circle(float t) { return 1 - std::sqrt(1 - t * t); }

float Bounce(float t) {
    constexpr float strength = 7.5625f, span = 2.75f;
    t = 1 - t;
    if (t < 1 / span) return 1 - strength * t * t;
    const float middle = t < 2 / span ? 1.5f : t < 2.5f / span ? 2.25f : 2.625f;
    const float height = t < 2 / span ? 0.75f : t < 2.5f / span ? 0.9375f : 0.984375f;
    t -= middle / span;
    return 1 - strength * t * t - height;
}

constexpr float overshoot = 1.70158f;
float Back(float t) { return t * t * ((overshoot + 1) * t - overshoot); }
float FarBack(float t) {  // for a movement that has only half the time
    constexpr float far = overshoot * 1.525f;
    return t * t * ((far + 1) * t - far);
}

float Elastic(float t) { return -std::exp2(10 * t - 10) * std::sin((10 * t - 10.75f) * 2 * pi / 3); }
float SlowElastic(float t) { return -std::exp2(10 * t - 10) * std::sin((10 * t - 11.125f) * 2 * pi / 4.5f); }

float Spring(float t) {
    const float rest = 1 - t;
    return (t + std::sin(pi * t * (0.2f + 2.5f * t * t * t)) * std::pow(rest, 2.2f)) * (1 + 1.2f * rest);
}

using Curve = float(float);
float Out(Curve curve, float t) { return 1 - curve(1 - t); }
float InOut(Curve curve, float t) { return t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2; }

}  // namespace

float Eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::Spring: return Spring(t);
        case Ease::InQuad: return Power<2>(t);
        case Ease::OutQuad: return Out(Power<2>, t);
        case Ease::InOutQuad: return InOut(Power<2>, t);
        case Ease::InCubic: return Power<3>(t);
        case Ease::OutCubic: return Out(Power<3>, t);
        case Ease::InOutCubic: return InOut(Power<3>, t);
        case Ease::InQuart: return Power<4>(t);
        case Ease::OutQuart: return Out(Power<4>, t);
        case Ease::InOutQuart: return InOut(Power<4>, t);
        case Ease::InQuint: return Power<5>(t);
        case Ease::OutQuint: return Out(Power<5>, t);
        case Ease::InOutQuint: return InOut(Power<5>, t);
        case Ease::InSine: return Sine(t);
        case Ease::OutSine: return Out(Sine, t);
        case Ease::InOutSine: return InOut(Sine, t);
        case Ease::InExpo: return Expo(t);
        case Ease::OutExpo: return Out(Expo, t);
        case Ease::InOutExpo: return InOut(Expo, t);
        case Ease::InCirc: return Circle(t);
        case Ease::OutCirc: return Out(Circle, t);
        case Ease::InOutCirc: return InOut(Circle, t);
        case Ease::InBounce: return Bounce(t);
        case Ease::OutBounce: return Out(Bounce, t);
        case Ease::InOutBounce: return InOut(Bounce, t);
        case Ease::InBack: return Back(t);
        case Ease::OutBack: return Out(Back, t);
        case Ease::InOutBack: return InOut(FarBack, t);
        case Ease::InElastic: return Elastic(t);
        case Ease::OutElastic: return Out(Elastic, t);
        case Ease::InOutElastic: return InOut(SlowElastic, t);
    }
    return t;
}

}  // namespace engine
