// How a movement spends its time. Out starts fast and settles, which is what menus want.
#pragma once

#include "engine/core/Fields.h"

namespace engine {

enum class Ease {
    Linear,
    Spring,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBounce, OutBounce, InOutBounce,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
};
ENUM_NAMES(Ease, Linear, Spring, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
           InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
           InOutCirc, InBounce, OutBounce, InOutBounce, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic)

// The share of the way at a share of the time. Spring, Back and Elastic go past 0 or 1 on their way.
float Eased(Ease ease, float time);

}  // namespace engine
