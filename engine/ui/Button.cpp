#include "engine/ui/Button.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/ui/Ui.h"

namespace engine {

void Button::Author() {
    if (!_tinted.empty()) return;
    const Object* untinted = _disabledLook.Get();
    for (Graphic* graphic : GetObject().GetInChildren<Graphic>(true))
        if (&graphic->GetObject() != untinted) _tinted.push_back(graphic);
}

void Button::OnEnable() {
    _held = false;
    RefreshState(true);
}

void Button::Click() { OnClick({}); }

void Button::OnClick(const Pointer&) {
    const double now = World::Current().time.unscaledNow;
    if (!IsInteractable() || _isBusy || !IsActiveAndEnabled() || now < _nextClick) return;
    _nextClick = now + _clickPause;
    const Ref<Button> self = this;  // a click may close the screen
    Tell(_click);
    if (self) Clicked.Raise();
}

void Button::Tell(const MethodRef& method) {
    if (Ui::Exists()) Ui::Current().PlaySound(_sound.cue);
    if (!method.IsSet()) return;
    const auto* around = GetInParent<ButtonSubject>();
    if (!method.target->Call(method.method, around ? around->Subject() : std::any()))
        LogError(ClassName(*method.target), "::", method.method, " doesn't take what the button '", GetObject().name,
                 "' is about");
}

void Button::SetBusy(bool busy) {
    if (_isBusy == busy) return;
    _isBusy = busy;
    if (_busy) _busy->SetActive(busy);
    if (_content) _content->SetActive(!busy);
    RefreshState(false);
}

void Button::OnPointerDown(const Pointer&) {
    _held = true;
    RefreshState(false);
}
void Button::OnPointerUp(const Pointer&) {
    _held = false;
    RefreshState(false);
}
void Button::OnPointerExit(const Pointer&) {
    _held = false;
    RefreshState(false);
}
void Button::OnPointerEnter(const Pointer&) {
    _held = true;
    RefreshState(false);
}

void Button::RefreshState(bool atOnce) {
    const ButtonState state = !_interactable      ? ButtonState::Disabled
                              : _held && !_isBusy ? ButtonState::Pressed
                                                  : ButtonState::Normal;
    if (state == _state && !atOnce) return;
    _state = state;
    ShowState(state, atOnce);
}

void Button::ShowState(ButtonState state, bool atOnce) {
    _fade.Kill();
    if (_enabledLook) _enabledLook->SetActive(state != ButtonState::Disabled);
    if (_disabledLook) _disabledLook->SetActive(state == ButtonState::Disabled);
    const Color tint = state == ButtonState::Pressed    ? _pressedColor
                       : state == ButtonState::Disabled ? _disabledColor
                                                        : _normalColor;
    const float scale = state == ButtonState::Pressed ? _pressedScale : 1;
    if (atOnce || _fadeSeconds <= 0) return ShowLook(tint, scale);
    _fade = StartTween(
        this, _fadeSeconds, [this] { _fadeFrom = _tint, _scaleFrom = _scale; },
        [this, tint, scale](float share) {
            const Color& from = _fadeFrom;
            ShowLook({from.r + (tint.r - from.r) * share, from.g + (tint.g - from.g) * share,
                      from.b + (tint.b - from.b) * share, from.a + (tint.a - from.a) * share},
                     _scaleFrom + (scale - _scaleFrom) * share);
        });
    _fade.SetClock(Clock::Unscaled);
}

void Button::ShowLook(Color tint, float scale) {
    for (const Ref<Graphic>& graphic : _tinted)
        if (graphic) graphic->SetTint(tint);
    Transform& transform = GetObject().transform;
    if (_scale == 1) _ownScale = transform.LocalScale();
    if (_scale != scale) transform.SetLocalScale(_ownScale * scale);
    _tint = tint;
    _scale = scale;
}

}  // namespace engine
