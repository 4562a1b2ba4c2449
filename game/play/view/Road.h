// The road that notes come down on, as the player sees it.
#pragma once

#include "engine/render/Draw.h"
#include "game/play/InputManager.h"

namespace game {

// Points on it: x in lanes from the left edge (0 to 4), y in lane widths from the judgement line towards the
// far end, z in lane widths above the ground.
class Road {
  public:
    static constexpr float Length = 20.7f;

    // Seen by a camera in whose scene a lane is so wide. The scene's origin is the middle of the judgement line.
    void Show(const View& camera, float laneWidth, Vec2 window);

    const View& GetView() const { return _view; }
    float Scale() const { return _scale; }  // window pixels of one unit of the design
    Vec2 ToWindow(Vec3 point) const;
    // So many lanes are seen on either side of its middle at that distance.
    float Reach(float way) const;
    // How high its ground ends at the window's left and right edge.
    Vec2 Skyline() const;
    // Where fingers meet the lanes.
    LaneGeometry TouchGeometry() const;

  private:
    Vec2 _window{0};
    float _scale = 1;
    View _view;
};

}  // namespace game
