// Fills the window without a gap. While it is fully there, nothing behind its canvas is drawn.
//
//   <Panel color="ground" add="Backdrop"/>
#pragma once

#include "engine/core/Component.h"

namespace engine {

class Canvas;

class Backdrop : public Component {
  public:
    // The front-most of them with one; 0 when there is none.
    static size_t FindFirstSeen(const std::vector<Canvas*>& canvases);

  private:
    FIELDS(Backdrop, ())
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
