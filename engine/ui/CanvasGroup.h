// Fades and switches everything below it together.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasItem.h"

namespace engine {

// Alpha multiplies with that of the groups around. A group at alpha 0 still takes taps; say blocks="false"
// to let fingers through.
class CanvasGroup : public CanvasItem, public Fadeable {
  public:
    float Alpha() const override { return _alpha; }
    void SetAlpha(float alpha) override { _alpha = alpha; }
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    bool Blocks() const { return _blocks; }
    void SetBlocks(bool blocks) { _blocks = blocks; }

    // Of the object with all groups around it.
    static float AlphaOf(const Object& object);
    static bool IsInteractable(const Object& object);

  private:
    float _alpha = 1;
    bool _interactable = true;
    bool _blocks = true;
    FIELDS(CanvasGroup, (), _alpha, _interactable, _blocks)
};

// Cuts what lies below it at its rectangle; its own picture stays whole.
class Mask : public CanvasItem {
  public:
    float Radius() const { return _radius; }
    float Softness() const { return _softness; }

  private:
    float _radius = 0;
    float _softness = 0;  // fades out inside the edge over this width, but not where it meets the canvas's own edge
    FIELDS(Mask, (), _radius, _softness)
};

}  // namespace engine
