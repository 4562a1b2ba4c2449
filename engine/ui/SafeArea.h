// Keeps its content off notches and rounded corners, and in a comfortable column on wide windows.
#pragma once

#include "engine/ui/CanvasItem.h"

namespace engine {

class SafeArea : public CanvasItem {
  public:
    static void FitAll();  // the window has changed

  private:
    void Wake() override;
    void OnDestroy() override;
    void Fit();

    float _widest = 0;  // units; 0: as wide as the canvas
    FIELDS(SafeArea, (), _widest)
};

}  // namespace engine
