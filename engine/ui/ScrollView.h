// A window onto something larger, moved by a finger or the wheel.
#pragma once

#include "engine/core/Event.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Control.h"

namespace engine {

enum class ScrollBar {
    Fitting,  // there while the content is larger than the view
    Always,
    Never,
};
ENUM_NAMES(ScrollBar, Fitting, Always, Never)

// Positions are distances from the start of the content: to the right and downwards.
class ScrollView : public Control {
  public:
    // At once; kept within the content.
    void SetPosition(Vec2 position);
    Vec2 Position() const { return _position; }
    // 0: the start, 1: the end.
    void SetNormalizedPosition(Vec2 position) { SetPosition(position * Range()); }
    Vec2 NormalizedPosition() const;
    // Where ScrollTo takes it; else where it is.
    Vec2 Goal() const { return _run.IsActive() ? _aim : _position; }
    // Moves there in some seconds.
    Tween ScrollTo(Vec2 position, float seconds, Ease ease = Ease::OutCubic);
    // Moves just as far as it takes to show the object.
    void Reveal(const Object& object, float seconds = 0.25f);

    // Of the content, units a second to the right and upwards.
    Vec2 Velocity() const { return {-_velocity.x, _velocity.y}; }
    bool IsScrolling() const { return _held || _moving; }
    bool IsHeld() const { return _held; }  // by a finger that moves it
    void StopScrolling();

    void SetBarMode(ScrollBar mode);  // applied again even if it is the same

    Event<> Scrolled;              // the position has changed
    Event<bool> ScrollingChanged;  // it begins or stops to move

  protected:
    virtual Vec2 ContentSize() const;
    // The longest way to scroll.
    Vec2 Range() const;
    virtual void ShowPosition();
    // The finger has let go and _velocity carries on.
    virtual void OnReleased() {}
    virtual bool IsEndless() const { return false; }
    void MoveTo(Vec2 position);

    bool TakesDrag(Vec2 way) const override;
    bool TakesWheel() const override { return true; }
    void OnPointerDown(const Pointer&) override {}
    void OnDragStart(const Pointer&) override;
    void OnDrag(const Pointer&) override;
    void OnDragEnd(const Pointer&) override;
    void OnWheel(Vec2 notches) override;
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

    Ref<Object> _content;
    bool _horizontal = false, _vertical = true;
    bool _elastic = true;  // can be pulled a little past its ends
    Ref<Object> _bar;      // stands for the part that is seen, within the object around it
    ScrollBar _barMode = ScrollBar::Fitting;
    FIELDS(ScrollView, (Control), _content, _horizontal, _vertical, _elastic, _bar, _barMode)

    Vec2 _velocity{0};  // of the position
    Tween _run;

  private:
    Vec2 AxesOf(Vec2 way) const { return {_horizontal ? way.x : 0, _vertical ? way.y : 0}; }
    void ShowBar();
    void SetMoving(bool moving);

    Vec2 _position{0};
    Vec2 _aim{0};  // where the finger wants it, perhaps past an end, or where ScrollTo takes it
    Vec2 _shownSize{-1}, _shownContent{-1};
    double _lastDrag = 0;
    bool _held = false, _moving = false;
};

}  // namespace engine
