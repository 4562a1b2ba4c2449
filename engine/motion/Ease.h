// How a movement spends its time. Out starts fast and settles, which is what menus want.
#pragma once

#include "engine/core/Fields.h"

namespace engine {

enum class Ease {
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    OutExpo,
    InBack, OutBack,
    OutElastic, OutBounce,
};
ENUM_NAMES(Ease, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, OutQuint, InOutQuint, InSine,
           OutSine, InOutSine, OutExpo, InBack, OutBack, OutElastic, OutBounce)

// The share of the way at a share of the time. Back and Elastic go past 1 on their way.
float Eased(Ease ease, float time);

}  // namespace engine
