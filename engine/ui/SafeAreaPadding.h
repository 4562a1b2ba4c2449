// Keeps its content off notches and rounded corners, and in a comfortable column on wide windows.
#pragma once

#include "engine/ui/CanvasItem.h"

namespace engine {

class SafeAreaPadding : public CanvasItem {
  public:
    void ApplySafeArea();

  private:
    void Wake() override;

    float _widest = 0;  // units; 0: as wide as the canvas
    float _needs = 0;   // units of height; where there is less, all of it is shown smaller
    FIELDS(SafeAreaPadding, (), _widest, _needs)
};

}  // namespace engine
