// The eye of a play. Its object can be moved and turned while a song runs: road, stage and touches follow.
#pragma once

#include "engine/ui/Camera.h"
#include "game/play/InGameController.h"
#include "game/play/view/Road.h"

namespace game {

class InGameCameraController : public Component {
  public:
    // Lays the road into a window of that size.
    void Look(Vec2 window, Road& road);
    // What stands at the road's far end, in units of the design as they show there; the origin is the road's middle.
    View BackGroundView() const;
    // Turns that to the eye again, after the eye was turned.
    void UpdateBackGround();

    FIELDS(InGameCameraController, (), _mainCamera, _backGround)

  private:
    void Wake() override;

    Ref<Camera> _mainCamera;
    Ref<Object> _backGround;
    Ref<InGameController> _play;
};

}  // namespace game
