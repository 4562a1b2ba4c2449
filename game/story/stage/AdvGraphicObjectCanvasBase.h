// Kinds that are pictures on their layer.
#pragma once

#include "game/story/stage/AdvGraphicBase.h"

namespace game {

class AdvGraphicObjectCanvasBase : public AdvGraphicBase {
  public:
    static constexpr bool needsRect = true;

    void ApplyScale(const AdvGraphicInfo& info) override;
    void ApplyAlignment(LayoutAlignment alignment, const AdvGraphicInfo& info) override;

  protected:
    // It has a size of its own and doesn't fill its layer.
    void TakeOwnSize() { GetObject().transform.SetAnchors(Vec2(0.5f), Vec2(0.5f)); }

  private:
    std::optional<Box> _anchors;  // its own, on layers without an alignment
};

}  // namespace game
