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
    void SetOn(bool on);

    const std::string& Option() const { return _option; }

  protected:
    void Author() override;
    void Wake() override;
    void OnEnable() override;
    void OnClick(const Pointer&) override;

    bool _isOn = false;
    std::string _option;      // what it stands for in its group
    Ref<ToggleGroup> _group;  // the one around it if none is given
    Ref<Object> _onLook, _offLook;  // fade over each other
    Ref<Object> _knob;              // slides to the other end of what it lies in
    FIELDS(Toggle, (Button), _isOn, _option, _group, _onLook, _offLook, _knob)

  private:
    friend class ToggleGroup;
    void ShowValue(float share);

    float _share = 0;
    Tween _slide;
};

// Tabs, of which one is on, or (`many`) options, which are switched one by one.
//
//   <TabBar field="_tabs"><Tab text="Songs" option="Live" isOn="true"/> <Tab text="Stories" option="Story"/></TabBar>
//   _tabs->choice.Subscribe(this, [this](const std::string& option) { ... });
class ToggleGroup : public CanvasItem {
  public:
    // The one that is on. The one that goes off reports first.
    Toggle* On() const;
    // Its option; empty while none is on. Set it by Choose.
    Observable<std::string> choice;
    void Choose(std::string_view option);
    std::vector<std::string> Options() const;

    // ---- With `many`. The option "all" is on while all others are, and switches them together.
    std::vector<std::string> Off() const;
    void SetOff(const std::vector<std::string>& options);
    Event<> Changed;

    // A copy of the toggle that lies in the group as a template.
    Toggle& Add(std::string option);
    // What was added.
    void Clear();

  private:
    friend class Toggle;
    void Enter(Toggle& toggle);
    void Report(const Toggle& toggle);
    template <class Wanted>
    void Switch(Wanted wanted);
    void ShowAll();

    bool _many = false;
    bool _allowsNone = false;  // a tap on the one that is on switches it off
    FIELDS(ToggleGroup, (), _many, _allowsNone)
    std::vector<Ref<Toggle>> _toggles, _added;
    bool _isSwitching = false;
};

}  // namespace engine
