#include "engine/ui/Toggle.h"

#include "engine/ui/CanvasGroup.h"

namespace engine {

void Toggle::Wake() {
    value = _isOn;
    if (_group) _group->_toggles.push_back(this);
    ShowValue(_isOn);
}

void Toggle::OnEnable() {
    Button::OnEnable();
    _slide.Kill();
    ShowValue(_isOn);
}

void Toggle::OnClick(const Pointer& pointer) {
    if (!IsInteractable() || IsBusy()) return;
    if (!_isOn || !_group || _group->_allowsNone) SetOn(!_isOn, false);
    Button::OnClick(pointer);
}

void Toggle::SetOn(bool on, bool atOnce) {
    if (_isOn == on) return;
    if (on && _group)
        for (const Ref<Toggle>& other : std::vector(_group->_toggles))
            if (other && other != this) other->SetOn(false, atOnce);
    _isOn = on;
    _slide.Kill();
    if (atOnce || !IsActiveAndEnabled()) ShowValue(on);
    else _slide = TweenTo<float>(this, _share, on ? 1.f : 0.f, _fadeSeconds * 1.5f, [this](float share) { ShowValue(share); });
    value = on;
}

void Toggle::ShowValue(float share) {
    _share = share;
    const auto show = [](const Ref<Object>& look, float alpha) {
        if (!look) return;
        look->SetActive(alpha > 0);
        look->GetOrAdd<CanvasGroup>().SetAlpha(alpha);
    };
    show(_onLook, share);
    show(_offLook, _onLook ? 1 : 1 - share);  // stays below the other one while that fades in
    if (_onLook && _offLook && share == 1) _offLook->SetActive(false);
    if (!_knob) return;
    Transform& knob = _knob->transform;
    const float y = knob.AnchorMin().y;
    knob.SetPivot({share, knob.Pivot().y});
    knob.SetAnchors({share, y}, {share, knob.AnchorMax().y});
}

Toggle* ToggleGroup::On() const {
    for (const Ref<Toggle>& toggle : _toggles)
        if (toggle && toggle->IsOn()) return toggle.Get();
    return nullptr;
}

}  // namespace engine
