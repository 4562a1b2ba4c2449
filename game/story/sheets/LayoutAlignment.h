// Where something is held in its place, as sheets name it.
#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

enum class LayoutAlignment {
    Center, TopLeft, TopCenter, TopRight, LeftCenter, RightCenter, BottomLeft, BottomCenter, BottomRight, Custom, None
};
ENUM_NAMES(LayoutAlignment, Center, TopLeft, TopCenter, TopRight, LeftCenter, RightCenter, BottomLeft, BottomCenter,
           BottomRight, Custom, None)

struct LayoutAlignmentUtil {
    // As shares of the place, 0 0 its lower left corner. What names no point is in the middle.
    static constexpr Vec2 GetAnchorPoint(LayoutAlignment alignment) {
        switch (alignment) {
            case LayoutAlignment::TopLeft: return {0, 1};
            case LayoutAlignment::TopCenter: return {0.5f, 1};
            case LayoutAlignment::TopRight: return {1, 1};
            case LayoutAlignment::LeftCenter: return {0, 0.5f};
            case LayoutAlignment::RightCenter: return {1, 0.5f};
            case LayoutAlignment::BottomLeft: return {0, 0};
            case LayoutAlignment::BottomCenter: return {0.5f, 0};
            case LayoutAlignment::BottomRight: return {1, 0};
            default: return {0.5f, 0.5f};
        }
    }
};

}  // namespace game
