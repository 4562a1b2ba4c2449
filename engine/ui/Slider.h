// A value between two ends: to be set by a finger, or only to be seen.
#pragma once

#include "engine/core/Event.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Control.h"

namespace engine {

// Shows a share of a bar: `fill` covers it from the left, `handle` stands at its end. Both are children of
// the bar, and even the smallest fill keeps its round ends.
void ShowShare(const Ref<Object>& fill, const Ref<Object>& handle, float share);

class Slider : public Control {
  public:
    // Subscribe hears the present value first, SubscribeChanges only changes.
    Observable<float> value;
    // The finger has let go.
    Event<> Released;

    float Value() const { return value.Get(); }
    // Kept within the range, and whole if the slider is; notifies only of a real change.
    void SetValue(float wanted);
    void SetRange(float min, float max);
    void SetStep(float step);

  protected:
    bool TakesClicks() const override { return true; }
    bool TakesDrag(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
    void OnClick(const Pointer& pointer) override { Follow(pointer), Released.Raise(); }
    void OnDrag(const Pointer& pointer) override { Follow(pointer); }
    void OnDragEnd(const Pointer&) override { Released.Raise(); }
    void Wake() override;

    float _min = 0, _max = 1;
    float _value = 0;
    float _step = 0;  // 0: any value
    Ref<Object> _filled, _handle;
    FIELDS(Slider, (Control), _min, _max, _value, _step, _filled, _handle)

  private:
    void Follow(const Pointer& pointer);
    float Snap(float wanted) const;
    void Show();
};

// How much there is of something: progress, experience, life.
class Gauge : public CanvasItem {
  public:
    float Value() const { return _value; }
    // 0..1, at once or in some seconds.
    void SetValue(float value, float seconds = 0);

  private:
    void Wake() override { ShowShare(_filled, {}, _value); }
    float _value = 0;
    Ref<Object> _filled;
    FIELDS(Gauge, (), _value, _filled)
    Tween _move;
};

}  // namespace engine
