// Something that answers to fingers.
#pragma once

#include "engine/core/Event.h"
#include "engine/render/Screen.h"
#include "engine/ui/CanvasItem.h"

namespace engine {

struct Pointer {
    int finger = 0;
    Vec2 position{0};  // window pixels from the bottom left
    Vec2 start{0};     // where it was put down
    Vec2 moved{0};     // since the last call
    double time = 0;   // seconds on the steady clock
    bool wasDragged = false;
};

class Control : public CanvasItem {
  public:
    // Switched on, and so are all groups around.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);

    // The rectangle, grown to a finger's width if it is smaller.
    bool Covers(Vec2 windowPoint) const override;
    bool StopsPointers() const override { return true; }

    // Come in any state, also when it isn't interactable.
    Event<const Pointer&> PointerDown, PointerUp, PointerExit, PointerEnter;

  protected:
    friend class Ui;
    virtual bool TakesClicks() const { return false; }
    virtual bool TakesDrag(Vec2 /*direction*/) const { return false; }
    virtual bool TakesWheel() const { return false; }
    virtual void OnPointerDown(const Pointer&) {}
    virtual void OnPointerUp(const Pointer&) {}
    virtual void OnPointerExit(const Pointer&) {}
    virtual void OnPointerEnter(const Pointer&) {}
    virtual void OnClick(const Pointer&) {}
    virtual void OnDragStart(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnDragEnd(const Pointer&) {}
    virtual void OnWheel(Vec2 /*notches*/) {}
    virtual void OnKey(const InputEvent&) {}
    virtual void OnKeyTargetChanged(bool /*isTarget*/) {}
    virtual bool KeepsKeys() const { return false; }  // also when the finger taps elsewhere
    virtual void OnInteractableChanged() {}

    bool _interactable = true;
    FIELDS(Control, (), _interactable)
};

}  // namespace engine
