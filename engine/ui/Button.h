// Something to tap.
#pragma once

#include "engine/scene/Theme.h"
#include "engine/ui/Control.h"
#include "engine/ui/Graphic.h"

namespace engine {

// What the buttons inside it are about, such as a row of a list. The methods that they call may take it.
class ButtonSubject {
  public:
    virtual ~ButtonSubject() = default;
    virtual std::any Subject() const = 0;
};

enum class ButtonState { Normal, Pressed, Disabled };

class Button : public Control {
  public:
    // A finger's tap, the back key or Click().
    Event<> Clicked;

    // Clicks like a finger: does nothing while it isn't interactable or busy.
    void Click();

    // While busy it shows its sign of work and takes no clicks.
    bool IsBusy() const { return _isBusy; }
    void SetBusy(bool busy);

    ButtonState State() const { return _state; }

  protected:
    bool TakesClicks() const override { return true; }
    void OnPointerDown(const Pointer&) override;
    void OnPointerUp(const Pointer&) override;
    void OnPointerExit(const Pointer&) override;
    void OnPointerEnter(const Pointer&) override;
    void OnClick(const Pointer&) override;
    void OnInteractableChanged() override { RefreshState(false); }
    void OnEnable() override;
    void Author() override;

    void Tell(const MethodRef& method);  // with the button's sound

    MethodRef _click;
    float _clickPause = 0;  // seconds after a click in which no other one counts
    SoundName _sound;
    Color _normalColor{1, 1, 1, 1};
    Color _pressedColor{0.86f, 0.86f, 0.9f, 1};
    Color _disabledColor{1, 1, 1, 0.4f};
    float _fadeSeconds = 0.12f;
    float _pressedScale = 0.96f;
    std::vector<Ref<Graphic>> _tinted;        // none given: all graphics of the button
    Ref<Object> _enabledLook, _disabledLook;  // shown in turns, untinted when disabled
    Ref<Object> _busy;                        // shown while it is busy
    Ref<Object> _content;                     // hidden meanwhile
    FIELDS(Button, (Control), _click, _clickPause, _sound, _normalColor, _pressedColor, _disabledColor, _fadeSeconds,
           _pressedScale, _tinted, _enabledLook, _disabledLook, _busy, _content)

  private:
    void RefreshState(bool atOnce);
    // Tints the graphics and shrinks a little under the finger; `atOnce` when it appears.
    void ShowState(ButtonState state, bool atOnce);
    void ShowLook(Color tint, float scale);

    ButtonState _state = ButtonState::Normal;
    bool _held = false;
    double _nextClick = 0;
    bool _isBusy = false;
    Color _tint, _fadeFrom;
    float _scale = 1, _scaleFrom = 1;
    Vec3 _ownScale{1};
    Tween _fade;
};

}  // namespace engine
