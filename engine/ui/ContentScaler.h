// Lets a rectangle grow with the height of its canvas: what is laid out for the design's height fills a
// taller window in the same proportions.
#pragma once

#include "engine/ui/CanvasItem.h"

namespace engine {

class ContentScaler : public CanvasItem {
  public:
    // Notes the place that the rectangle has in the design. Only the first call counts.
    void Setup();

  private:
    void Wake() override;
    void Rescale();
    FIELDS(ContentScaler, ())

    float _baseHeight = 0;  // in the design; 0 until set up
    Vec2 _basePosition{0};
    float _lastCanvasHeight = 0;
};

}  // namespace engine
