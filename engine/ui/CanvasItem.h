// Base of everything that takes part in a canvas: graphics, controls, groups and masks.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class Canvas;

class CanvasItem : public Component {
  public:
    static constexpr bool needsRect = true;

    // The rectangle in window pixels, upright around a turned or leaning one.
    Box WindowArea() const;
    // Whether a finger at this point of the window meets it. Override it for round or holed shapes. On a canvas in the
    // world the point is where the finger meets the canvas, in the world's units.
    virtual bool Covers(Vec2 windowPoint) const;
    // Whether what lies behind it is out of a finger's reach.
    virtual bool StopsPointers() const { return false; }

  protected:
    // A point of the window in the coordinates of the rectangle.
    Vec2 ToRect(Vec2 windowPoint) const;
    // The canvas around this object, or none.
    Canvas* FindCanvas() const;
};

}  // namespace engine
