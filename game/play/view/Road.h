// The road that notes come down on, as the player sees it.
#pragma once

#include "engine/render/Draw.h"
#include "game/play/InputManager.h"

namespace game {

// Points on it: x in lanes from the left edge (0 to 4), y in lane widths from the judgement line towards the
// far end, z in lane widths above the ground.
class Road {
  public:
    Road() { Fit({1080, 1920}); }

    // Lays it into a window of that size.
    void Fit(Vec2 window);

    const View& GetView() const { return _view; }
    float Length() const { return _length; }
    float Scale() const { return _scale; }  // window pixels of one unit of the design
    Vec2 ToWindow(Vec3 point) const;
    // Where fingers meet the lanes.
    LaneGeometry TouchGeometry() const;

  private:
    Vec2 _window{0};
    float _scale = 1;
    float _length = 0;
    View _view;
};

}  // namespace game
