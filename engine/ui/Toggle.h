// Switches, check boxes and tabs: buttons that stay on or off.
#pragma once

#include "engine/ui/Button.h"

namespace engine {

class ToggleGroup;

class Toggle : public Button {
  public:
    // Subscribe hears the present value first, SubscribeChanges only changes. Both come inside SetOn, and
    // a listener may set the toggle again.
    Observable<bool> value;

    bool IsOn() const { return _isOn; }
    void SetOn(bool on) { SetOn(on, false); }

  protected:
    void Wake() override;
    void OnEnable() override;
    void OnClick(const Pointer&) override;

    bool _isOn = false;
    Ref<ToggleGroup> _group;
    Ref<Object> _onLook, _offLook;  // fade over each other
    Ref<Object> _knob;              // slides to the other end of what it lies in
    FIELDS(Toggle, (Button), _isOn, _group, _onLook, _offLook, _knob)

  private:
    friend class ToggleGroup;
    void SetOn(bool on, bool atOnce);
    void ShowValue(float share);

    float _share = 0;
    Tween _slide;
};

// At most one of its toggles is on. The one that goes off reports first.
class ToggleGroup : public CanvasItem {
  public:
    Toggle* On() const;

  private:
    friend class Toggle;
    bool _allowsNone = false;  // a tap on the one that is on switches it off
    FIELDS(ToggleGroup, (), _allowsNone)
    std::vector<Ref<Toggle>> _toggles;
};

}  // namespace engine
